using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Platform;

namespace Keepshore.Game.Inventory.Lessons;

/// <summary>Sells the hero's lessons. A level that was paid for may take some time, which can be shortened, and is then claimed.</summary>
public sealed class LessonSale(
    ICharactersController characters, IUpgradeSequenceController upgrades, ICurrencyController purse, Claims claims,
    IUiTimerSpeedUpPopupViewPresenter speedUp, GameConfig config, SignalBus signals)
{
    private CharacterView? Hero => characters.PlayerMain;

    /// <summary>Whether a lesson can be bought now, or is finished and waits to be claimed.</summary>
    public bool HasAttention()
        => Hero is { } hero && hero.UpgradeSequenceDtoList.Any(lessonLevel => CanBuy(hero, lessonLevel) || CanClaim(hero, lessonLevel.Type));

    /// <param name="show">Shows the result.</param>
    public void Buy(EUpgradeSequenceType type, IReadOnlyList<CurrencyAmount> price, Action show)
    {
        if (Hero is not { } hero || upgrades.GetUpgradeSequenceDtoByType(type, hero.UpgradeSequenceDtoList) is not { } lessonLevel)
            return;
        claims.ForTrade(() =>
        {
            if (!CanBuy(hero, lessonLevel))
                return false;
            purse.SpendCurrencies(price, playSound: false);
            if (config.GetAdConfigData().SkipUpgradeSequenceEnabled && upgrades.HasTimerData(hero, type, out _))
                upgrades.StartTimer(hero, type);
            else
                upgrades.UpgradeCharacter(hero, type);
            return true;
        }, () =>
        {
            signals.Fire(new SignalPlaySoundFx(config.GetSoundData().soundUpgrade));
            show();
        });
    }

    /// <inheritdoc cref="Buy"/>
    public void Claim(EUpgradeSequenceType type, Action show)
    {
        if (Hero is not { } hero || !CanClaim(hero, type))
            return;
        claims.ForFree(() =>
        {
            upgrades.Claim(hero, type);
            upgrades.UpgradeCharacter(hero, type);
        }, show);
    }

    /// <summary>Opens the window in which the remaining time of a lesson can be shortened.</summary>
    /// <inheritdoc cref="Buy"/>
    public void OfferSpeedUp(EUpgradeSequenceType type, Action show)
    {
        if (Hero is not { } hero || !upgrades.HasActiveTimer(hero, type, out _, out int seconds, out var end))
            return;
        speedUp.Open(type.ToString(), "ad_rewarded_time_skip_upgrade", skipped =>
        {
            upgrades.SpeedUp(hero, type, skipped);
            speedUp.Close();
            show();
        }, close: null);
        speedUp.StartTimer(end, seconds);
    }

    private bool CanBuy(CharacterView hero, UpgradeSequenceDto lessonLevel)
    {
        var lessons = hero.CharacterData.UpgradeSequenceList;
        return !lessonLevel.TimerActive && upgrades.HasUpgradeSequenceItemByLevel(lessons, lessonLevel.Type, lessonLevel.Level)
            && !upgrades.IsLockedByBuildingLevelRequired(upgrades.GetUpgradeSequence(lessons, lessonLevel.Type)!)
            && !upgrades.IsLockedByPlayerLevel(lessons, lessonLevel)
            && purse.HasCurrency(upgrades.GetUpgradeSequenceItemByLevel(lessons, lessonLevel.Type, lessonLevel.Level)!.Price);
    }

    /// <summary>Whether a paid lesson is finished and can be claimed. A save may still have levels of a lesson that is gone.</summary>
    private bool CanClaim(CharacterView hero, EUpgradeSequenceType type)
        => upgrades.GetUpgradeSequence(hero.CharacterData.UpgradeSequenceList, type) is not null
            && !upgrades.HasCompleteTimer(hero, type) && !upgrades.HasActiveTimer(hero, type, out _, out _, out _);
}
