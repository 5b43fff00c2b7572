using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Ecs;
using Keepshore.Game.Services.Pools;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Characters.Soldiers;

/// <summary>Offers the recruits of a tavern on a journey.</summary>
public sealed class UiRecruitsRewardPresenter(
    Claims claims, ISceneController scenes, GameConfig config, ICharactersController characters, PoolController pool, TweenSystem tweens, Scene scene)
    : UiRewardPresenterBase<UiRecruitsReward>(claims, scenes)
{
    /// <summary>Time in which a player who shoots by key notices that the last bolt is gone and the offer is there, in seconds.</summary>
    private const float ReactionTime = 1;

    private const float CountingTime = .5f;
    private const string PlacementAtStart = "ad_rewarded_recruit_hire_start", PlacementAfterDefeat = "ad_rewarded_recruit_hire_defeat";

    private SquadStage _stage = null!;
    private bool _isLastHope;

    public override void Initialize()
    {
        base.Initialize();
        _stage = new SquadStage(characters, pool, scene, View.squadPicture);
        View.OnHide.Subscribe(_ => _stage.Clear()).TiedTo(Disposables);
        // After a defeat, the window opens by itself. A player who was about to open the menu would lose the battle.
        var refuse = View.Back!;
        View.Back = () =>
        {
            if (!_isLastHope || !View.Object.Require<Canvas>().IsNew)
                refuse();
        };
    }

    public override void Open(GameEntity entity) => Open(entity, isLastHope: false);

    /// <summary>Offers the recruits after the hero's army has fallen.</summary>
    public void OpenAfterDefeat(GameEntity entity) => Open(entity, isLastHope: true);

    /// <summary>Closes the offer when the hero leaves the tavern, except for one made after his army has fallen.</summary>
    public void CloseUnlessLastHope()
    {
        if (!_isLastHope)
            Close();
    }

    private void Open(GameEntity entity, bool isLastHope)
    {
        _isLastHope = isLastHope;
        // A player who is still steering by mouse or finger, or clicking for the next bolt of the ballista, would lose the battle by a press beside the window.
        View.buttonCloseBack.IsInteractable = !isLastHope;
        // The focus would come to the cross at once, under the key that shoots.
        View.buttonClose.IsCostly = isLastHope;
        if (isLastHope)
            tweens.RealDelay(ReactionTime, () => View.buttonClose.IsCostly = false).TiedTo(View);
        SetAdPlacement(isLastHope ? PlacementAfterDefeat : PlacementAtStart);
        base.Open(entity);
        if (entity.ProductionAdvancedCharacter.Data.GetCurrentProductionAdvancedCharacterData is not { } squad
            || config.GetCharacterDataById(squad.Character) is not { } kind)
            return;
        View.caption.Text = Translate(kind.GetCaptionTemplateLocalize);
        _stage.Show(squad, isUpgraded: false);
        tweens.Value(0, kind.SquadPower * squad.MaxUnits, CountingTime,
            power => View.textSquadPower.Text = ((long)MathF.Round(power)).ToFormatNumber()).InRealTime().TiedTo(View);
    }
}

public sealed class UiRecruitsReward : UiRewardBase
{
    public required Label textSquadPower { get; init; }

    /// <summary>The picture of the squad, which <see cref="UiRewardBase.icon"/> shows.</summary>
    public required LivePicture squadPicture { get; init; }
}
