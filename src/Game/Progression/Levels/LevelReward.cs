using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Levels;
using Keepshore.Game.Economy.Loot;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Progression.Levels;

/// <summary>The reward of a new level, as shown in its window. It is larger for an advert or a ticket.</summary>
public sealed class LevelReward(GameConfig config, ICurrencyController purse, LootShow loot, Claims claims, ILocalizationProvider words)
{
    private const string AdPlacement = "ad_rewarded_levelup_screen";

    private UiLevelUpView _view = null!;
    private RewardedOffer _offer = null!;
    private CurrencyAmount? _reward;

    private float Multiplier => config.GetAdConfigData().RwLevelUpScreenMultiplier;

    /// <param name="take">Ends the celebration and pays the reward, multiplied by the argument.</param>
    public void Initialize(UiLevelUpView view, Action<float> take)
    {
        _view = view;
        _offer = new RewardedOffer(claims, view.largerReward.buttonReward, view.largerReward.buttonTickets, () => take(Multiplier), otherwise: () => take(1));
        view.buttonContinue.Clicked.Subscribe(_ => TakePlain()).TiedTo(view);
        // The window opens by itself. A player who is just leaving something else can't have seen his reward.
        view.Back = () =>
        {
            if (!view.Object.Require<Canvas>().IsNew)
                TakePlain();
        };

        void TakePlain()
        {
            // The player may be watching an advert for a larger reward.
            if (!claims.IsAtAdvert)
                take(1);
        }
    }

    public void Show(int level)
    {
        config.GetLevelsConfigData().HasLevelReward(level, out _reward);
        _view.rewardUiCurrencyViewBase.Show(_reward is not null);
        // One and a half keys are one key.
        bool canGrow = _reward is not null && Multiply(_reward, Multiplier).Amount > _reward.Amount;
        _view.largerReward.Show(canGrow);
        _view.textButtonContinueCaption.Text = words.Get(_reward is null ? "general_ok" : "general_collect");
        if (_reward is null)
            return;
        var icon = _reward.Currency!.icon;
        _view.rewardUiCurrencyViewBase.Draw(icon, _reward.Amount);
        if (!canGrow)
            return;
        _view.largerReward.Draw(icon, Multiply(_reward, Multiplier).Amount, words.Get("ui_victory_close_accept_multiplier", Multiplier));
        _offer.Present(AdPlacement);
    }

    public void Pay(float multiplier)
    {
        if (_reward is not null)
            purse.CollectReward(Multiply(_reward, multiplier), loot.ToWorld(_view.rewardUiCurrencyViewBase.icon.Rect));
    }

    private static CurrencyAmount Multiply(CurrencyAmount amount, float multiplier) => new(amount.Currency, (long)(amount.Amount * multiplier));
}
