/*
 * Reports clicks on the map's attack and home buttons as one event, in which button_name tells
 * them apart. TrackedEvents reads the three parameters by these keys, and needs island_index to be
 * a boxed int.
 */
namespace Keepshore.Game.Services.Analytics;

/// <summary>Sends the events of the map, of purchases and of offers.</summary>
public static partial class AnalyticEvents
{
    public static void MapClickAttack(int islandIndex, string islandName) => MapClickButton(islandIndex, islandName, "attack");

    public static void MapClickHome(int islandIndex, string islandName) => MapClickButton(islandIndex, islandName, "home");

    private static void MapClickButton(int islandIndex, string islandName, string buttonName)
        => Analytics.Event("map_buttons_pressed", new Dictionary<string, object>
        {
            ["island_index"] = islandIndex,
            ["island_name"] = islandName,
            ["button_name"] = buttonName,
        });
}
