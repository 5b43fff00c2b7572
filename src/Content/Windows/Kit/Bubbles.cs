using Keepshore.Engine.Canvases;
using Keepshore.Engine.Objects;
using Keepshore.Game.Characters.Workers;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Content.Windows.Kit;

/// <summary>What workers show over their heads: the good that they look for, and that there is no room for what they bring.</summary>
public static class Bubbles
{
    private const float OverHead = 2.9f, OverLoad = 3.9f;

    public static void AddTo(SceneObject person)
    {
        AddMissing(person);
        AddNoRoom(person);
    }

    private static void AddMissing(SceneObject person)
    {
        var icon = Icons.Of(null);
        var bubble = Make(person, "Missing", 130, OverHead);
        bubble.Add(new SceneObject("Good", Rect.Filling(18, 16, 18, 20), icon));
        bubble.Add(new SceneObject("Mark", Rect.At(1, 1, 50, 50), new Image(Looks.RedBadge)))
            .Add(new SceneObject("Text", Rect.Filling(4, 2, 4, 2), Texts.Light("?", Texts.Small)));
        bubble.Add(new UiStockErrorView(icon));
    }

    private static void AddNoRoom(SceneObject person)
    {
        var word = Texts.Dark("", 60);
        var bubble = Make(person, "NoRoom", 190, OverLoad);
        bubble.Add(new SceneObject("Word", Rect.Filling(16, 12, 16, 16), word));
        bubble.Add(new LocalizationHelper([new LocalizationItem(word, "general_max")]));
        bubble.Add(new UiStorageErrorView());
    }

    private static SceneObject Make(SceneObject person, string name, float width, float height)
    {
        var bubble = person.Add(WorldSigns.Upright(name, width, 130, height));
        bubble.IsActive = false;
        bubble.Add(new SceneObject("Plate", Rect.Filling(4, 4, 4, 4), new Image(Looks.Card)));
        return bubble;
    }
}
