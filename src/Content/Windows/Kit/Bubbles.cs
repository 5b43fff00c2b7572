using Keepshore.Content.Symbols;
using Keepshore.Game.Goods.Workers;

namespace Keepshore.Content.Windows.Kit;

/// <summary>Signs over the heads of workers: the good that they can't find, and a clock while they wait for room.</summary>
public static class Bubbles
{
    /// <summary>Height above the ground, in metres.</summary>
    private const float Height = 3.1f;

    public static void AddTo(SceneObject person)
    {
        AddMissing(person);
        Make(person, "NoRoom", Icons.Of(SymbolBook.Clock)).Add(new UiStorageErrorView());
    }

    private static void AddMissing(SceneObject person)
    {
        var icon = Icons.Of(null);
        var bubble = Make(person, "Missing", icon);
        bubble.Add(new SceneObject("Mark", Rect.At(1, 1, 50, 50), new Image(Looks.RedBadge)))
            .Add(new SceneObject("Text", Rect.Filling(4, 2, 4, 2), Texts.Light(Texts.Small, "?")));
        bubble.Add(new UiStockErrorView(icon));
    }

    private static SceneObject Make(SceneObject person, string name, Image icon)
    {
        var bubble = person.Add(WorldSigns.AtBuilding(name, 130, 130, Height));
        bubble.IsActive = false;
        bubble.Add(new SceneObject("Plate", Rect.Filling(4, 4, 4, 4), new Image(Looks.Card)));
        bubble.Add(new SceneObject("Icon", Rect.Filling(18, 16, 18, 20), icon));
        return bubble;
    }
}
