using Keepshore.Content.Windows.Kit;
using Keepshore.Game.Characters.Indicators;
using Keepshore.Game.Economy.Flying;

namespace Keepshore.Content.Windows;

/// <summary>
/// The looks of icons that fly in front of the windows, and of amounts that rise over the world, behind the windows. Each icon has its own canvas, so that it
/// moves without repainting the others.
/// </summary>
public static class FlyingIcons
{
    private const float Size = 76;

    private static readonly Template<UiFxItemView> Item = new(nameof(UiFxItemView), static () =>
    {
        var (icon, amount, body) = (Icons.Of(null), Texts.Light(Texts.Big), new Group { StopsPresses = false });
        var item = new SceneObject("", Rect.At(.5f, .5f, Size, Size), new Canvas(), body);
        item.Add(new SceneObject("Icon", Rect.Filling(), icon));
        item.Add(new SceneObject("Amount", Rect.At(.5f, .5f, Size * 3, Size * .8f, new(0, -Size * .75f)), amount));
        return item.Add(new UiFxItemView { Body = body, ImageIcon = icon, TextAmount = amount });
    });

    public static readonly Template<UiFxView> Template = new(nameof(UiFxView), static () => new SceneObject("", Rect.Filling()).Add(new UiFxView(Item)));

    public static readonly Template<ItemIndicatorsView> RisingAmounts = new(nameof(ItemIndicatorsView),
        static () => new SceneObject("", Rect.Filling()).Add(new ItemIndicatorsView(Item)));
}
