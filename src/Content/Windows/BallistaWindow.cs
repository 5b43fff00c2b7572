using Keepshore.Content.Models.Props;
using Keepshore.Content.Signs;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Objects;
using Keepshore.Game.Battle.Ballista;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Content.Windows;

/// <summary>What lies over the view of a ballista's shooter: his bolts, and below them the button that sends one off.</summary>
public static class BallistaWindow
{
    private const float BoltSize = 104;

    private static readonly Template<UiAmmoBombItem> Bolt = new("Bolt", static () =>
    {
        var icon = Icons.Of(new ModelPicture(static () => Arms.Bolt));
        return new SceneObject("", new Rect { SizeDelta = new(BoltSize) }, icon).Add(new UiAmmoBombItem { icon = icon });
    });

    public static readonly Template<UiBallistaView> Template = new(nameof(UiBallistaView), static () =>
    {
        var captions = new Captions();
        var window = new SceneObject("Ballista", Rect.Filling(), new Canvas());
        var bolts = window.Add(new SceneObject("Bolts", Rect.At(.5f, 0, 900, BoltSize, new(0, 196)), new Row()));
        var place = Rect.At(.5f, 0, 380, 136, new(0, 44));
        var shoot = Buttons.Wide("Shoot", place, Looks.Red, captions.Of("ui_ballista_shoot", Texts.Light("", Texts.Big)), SignBook.Aim);
        shoot.Object.Add(Pops.On(place));
        window.Add(shoot.Object);
        return window.Add(new UiBallistaView { LocalizationFields = captions.Items, buttonAttack = shoot, collectionAmmoBombItem = bolts.Add(new UiCollection<UiAmmoBombItem>(bolts, Bolt)) });
    });
}
