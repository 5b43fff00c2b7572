using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Game.Characters;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Inventory.Lessons;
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
        var items = config.GetLevelsConfigData().GetDataLevelUpgradesByLevel(level).Select(row => (config.GetIcon(row.Icon), words.Get(row.CaptionLoc))).ToList();
        items.AddRange(GetLessons(level).Take(MaxItems - items.Count)
            .Select(lesson => (lesson.Icon, words.Get("mission_caption_UpgradeSkill_X_ToLevel_Y", words.Get(lesson.GetCaptionTemplateLocalize)))));
        return items;
    }

    /// <summary>Returns the lessons in which another level becomes available at this player level.</summary>
    private IEnumerable<UpgradeSequence> GetLessons(int level) => players.PlayerMain is { } hero && features.IsFeatureActive(EFeatureUnlockType.CharUpgrades)
        ? hero.CharacterData.UpgradeSequenceList.Where(lesson => lesson.Sequence.Any(lessonLevel => lessonLevel.RequiredPlayerLevel == level))
        : [];
}
