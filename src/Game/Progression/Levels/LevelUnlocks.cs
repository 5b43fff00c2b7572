using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Game.Characters;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Progression.Levels;

/// <summary>Lists what the player gets access to with a new level.</summary>
public sealed class LevelUnlocks(GameConfig config, IMainPlayerProvider players, IFeatureUnlockController features, ILocalizationProvider words)
{
    /// <summary>Number of items for which the window has room.</summary>
    private const int MaxItems = 3;

    /// <summary>Returns the entries of the table for the level. The remaining room is filled with lessons.</summary>
    public IReadOnlyList<(Picture? Icon, string Caption)> Get(int level)
    {
        var items = config.GetLevelsConfigData().GetDataLevelUpgradesByLevel(level)
            .Select(row => (config.GetIcon(row.Icon), words.Get(row.CaptionLoc))).ToList();
        items.AddRange(GetLessons(level).Take(MaxItems - items.Count));
        return items;
    }

    /// <summary>
    /// Returns the lessons that waited for this level of the player, with the level that each of them reaches next. Others don't become available, since
    /// he hasn't taken those before.
    /// </summary>
    private IEnumerable<(Picture? Icon, string Caption)> GetLessons(int level)
    {
        if (players.PlayerMain is not { } hero || !features.IsFeatureActive(EFeatureUnlockType.CharUpgrades))
            yield break;
        foreach (var lesson in hero.CharacterData.UpgradeSequenceList)
        {
            int index = lesson.Sequence.FindLastIndex(lessonLevel => lessonLevel.RequiredPlayerLevel == level);
            // An untaught lesson counts as level 1.
            if (index >= 0 && hero.UpgradeSequenceDtoList.FirstOrDefault(taken => taken.Type == lesson.Type)?.Level == index)
                yield return (lesson.Icon, words.Get("mission_caption_UpgradeSkill_X_ToLevel_Y",
                    $"{words.Get(lesson.GetCaptionTemplateLocalize)} {words.Get("general_lvl")}\u00A0{index + 2}"));
        }
    }
}
