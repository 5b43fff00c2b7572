/*
 * Builds the ballista's panel in the lower left corner of a canvas that fills the screen. Template
 * puts together a row for the shots and two buttons, then gives them to a UiBallistaView. The row
 * starts empty, and its UiCollection makes the icons from the Bolt template.
 */
using Keepshore.Content.Models.Props;
using Keepshore.Content.Symbols;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Game.Battle.Ballista;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Content.Windows;

/// <summary>The look of the ballista's panel: an icon for each shot, grey once it is fired, and below them the buttons that shoot and leave.</summary>
public static class BallistaWindow
{
    private const float BoltSize = 104;

    private static readonly Template<UiAmmoBombItem> Bolt = new("Bolt", static () =>
    {
        var icon = Icons.Of(new ModelPicture(static () => Arms.Bolt));
        return new SceneObject("", Rect.Sized(BoltSize, BoltSize), icon).Add(new UiAmmoBombItem { icon = icon });
    });

    public static readonly Template<UiBallistaView> Template = new(nameof(UiBallistaView), static () =>
    {
        var window = new SceneObject("Ballista", Rect.Filling(), new Canvas());
        // The negative spacing lets neighbouring bolts overlap by 24, so each further one adds 80
        // to the width. Ten bolts take 9 * 80 + 104 = 824 of the 900 units, while eleven would
        // need 904.
        var bolts = window.Add(new SceneObject("Bolts", Rect.At(0, 0, 900, BoltSize, new(60, 222)), new Row { Spacing = -24, Align = new(0, .5f) }));
        var place = Rect.At(0, 0, 366, 146, new(60, 50));
        var shoot = Buttons.Wide("Shoot", place, Looks.Red, Texts.Light(Texts.Big).Says("ui_ballista_shoot"), SymbolBook.Aim);
        shoot.Object.Add(Pops.OnShow(place));
        window.Add(shoot.Object);
        // Its middle is level with that of the shoot button: 81 + 42 = 50 + 73 = 123.
        var leave = Buttons.Round("Leave", Rect.At(0, 0, 84, 84, new(476, 81)), Looks.Red, SymbolBook.Cross, 8);
        leave.IsExit = true;
        window.Add(leave.Object);
        return window.Add(new UiBallistaView
        {
            buttonAttack = shoot, buttonLeave = leave, collectionAmmoBombItem = bolts.Add(new UiCollection<UiAmmoBombItem>(bolts, Bolt)),
        });
    });
}
