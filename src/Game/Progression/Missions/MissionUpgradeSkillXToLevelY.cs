using System.Globalization;
using Keepshore.Engine.Objects;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Inventory.Tracks;
using R3;

namespace Keepshore.Game.Progression.Missions;

/// <summary>Asks for a level on one of the hero's tracks. The player counts them from 1.</summary>
public sealed class MissionUpgradeSkillXToLevelY(ICharactersController characters, IBuildingsProvider buildings, IUpgradeSequenceController upgrades) : Mission
{
    private const float DELAY_START_S = 2;

    private EUpgradeSequenceType _type;
    private int _required;

    private CharacterView? Hero => characters.PlayerMain;

    private int Level => Math.Min((Hero?.GetUpgradeLevelByType(_type) ?? 0) + 1, _required);

    private UpgradeSequence? Track => Hero is { } hero ? upgrades.GetUpgradeSequence(hero.CharacterData.UpgradeSequenceList, _type) : null;

    public override float DelayInit() => DELAY_START_S;

    public override void Init()
    {
        if (buildings.GetCharacterUpgradeEntity() is not { } school)
            CompleteWithError($"Mission {MissionData} OcCharacterUpgrade component not found on scene");
        else if (!int.TryParse(MissionData.ParamY, CultureInfo.InvariantCulture, out _required))
            CompleteWithError($"Mission {MissionData} ParamY is not valid");
        else if (!Enum.TryParse(MissionData.ParamX, out _type) || Track is null)
            CompleteWithError($"Mission {MissionData} ParamX is not valid");
        else if (Level >= _required)
            CompleteWithProgress();
        else
            Follow(school.BuildingCharacterUpgrade.Data.ActivateTriggerZone.Object);
    }

    public override string GetCaption() => string.Format(CultureInfo.CurrentCulture, CaptionTemplate, Track is { } track ? Words.Get(track.GetCaptionTemplateLocalize) : "");

    public override float GetProgressValue() => (float)Level / _required;

    public override string GetProgressBarText() => $"{Level}/{_required}";

    private void Follow(SceneObject school)
    {
        CreateIndicator(school);
        upgrades.OnCharacterUpgrade.Subscribe(_ => Learn()).TiedTo(Disposable);
        if (upgrades.HasActiveTimer(Hero!, _type, out _, out int seconds, out var end))
            StartTimer(end, seconds);
        upgrades.OnStartTimer.Where(timer => timer.UpgradeSequenceType == _type).Subscribe(timer => StartTimer(timer.CompleteDateTime, timer.TotalTime)).TiedTo(Disposable);
        ShowPrice();
    }

    private void Learn()
    {
        if (Level >= _required)
        {
            HideResources();
            CompleteWithProgress();
            return;
        }
        UpdateProgress();
        ShowPrice();
    }

    private void ShowPrice() => ShowResources(Track!.Sequence.ElementAtOrDefault(Hero!.GetUpgradeLevelByType(_type))?.Price ?? []);
}
