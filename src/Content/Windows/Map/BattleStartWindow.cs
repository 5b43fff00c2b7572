/*
 * Builds the view with two wide green buttons in one place near the bottom centre, one to start a
 * battle and one to travel. The template's factory puts both into one body and hands them, with
 * the travel caption, to the UiBattleActivateView that it returns.
 */
using Keepshore.Content.Symbols;
using Keepshore.Content.Windows.Kit;
using Keepshore.Game.Battle.Map;

namespace Keepshore.Content.Windows.Map;

/// <summary>The look of the button that starts a battle, or opens the map for a journey. The hero stays free to walk away.</summary>
public static class BattleStartWindow
{
    private const float Width = 460, Height = 142;

    public static readonly Template<UiBattleActivateView> Template = new(nameof(UiBattleActivateView), static () =>
    {
        var body = Rect.At(.5f, 0, Width, Height, new(0, 70));
        var root = new SceneObject("Window", Rect.Filling(), new Group(), new Canvas());
        var place = root.Add(new SceneObject("Body", body));
        var attack = Buttons.Wide("Attack", Rect.At(.5f, .5f, Width, Height), Looks.Green, Texts.Light(Texts.Big).Says("battle_start"), SymbolBook.Swords);
        // Has no text key, unlike the attack caption: the view gets this label as textTravel.
        var travel = Texts.Light(Texts.Big);
        // Takes the same rectangle as the attack button, so the two overlap wherever both are
        // active.
        var sail = Buttons.Wide("Sail", Rect.At(.5f, .5f, Width, Height), Looks.Green, travel, SymbolBook.Flag);
        place.Add(attack.Object);
        place.Add(sail.Object);
        return root.Add(new UiBattleActivateView
        {
            Body = body, buttonBattleActivateBattle = attack, buttonBattleActivateTravel = sail, textTravel = travel,
        });
    });
}
