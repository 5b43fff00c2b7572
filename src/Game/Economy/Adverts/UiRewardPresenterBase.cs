using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Ecs;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Economy.Adverts;

/// <summary>
/// A small window that offers a reward for a ticket or an advert. It doesn't give the reward itself, but reports the result to
/// the code that opened it.
/// </summary>
public interface IRewardWindow
{
    /// <summary>Emits the entity that has to give the reward, once the player has paid for it.</summary>
    Observable<GameEntity> OnReward { get; }

    bool IsShow();

    void Close();
}

/// <inheritdoc cref="IRewardWindow"/>
public abstract class UiRewardPresenterBase<TView>(Claims claims, ISceneController scenes) : UiPresenter<TView>, IRewardWindow where TView : UiRewardBase
{
    private readonly Subject<GameEntity> _onReward = new();
    private readonly Subject<GameEntity> _onCloseWithOutReward = new();
    private RewardedOffer _offer = null!;
    private GameEntity _entity = null!;

    public Observable<GameEntity> OnReward => _onReward;
    public Observable<GameEntity> OnCloseWithOutReward => _onCloseWithOutReward;

    /// <summary>Place of the offer that was opened last. One entity may have several offers.</summary>
    public string AdPlacement { get; private set; } = "";

    /// <summary>Whether the window is available only on a journey.</summary>
    protected virtual bool IsTravelLevelRequired => true;

    public override void Initialize()
    {
        base.Initialize();
        View.StartHidden(Refuse);
        if (IsTravelLevelRequired && !scenes.IsTravelLevel)
            return;
        _offer = new RewardedOffer(claims, View.buttonReward, View.buttonTickets, () => _onReward.OnNext(_entity), Close);
    }

    public void SetAdPlacement(string placement) => AdPlacement = placement;

    public virtual void Open(GameEntity entity)
    {
        _entity = entity;
        View.OpenInFront(this);
        Present(_offer, AdPlacement);
    }

    public void Close()
    {
        if (IsShow())
            View.HideAnimation(this);
    }

    protected virtual void Present(RewardedOffer offer, string placement) => offer.Present(placement);

    private void Refuse()
    {
        _onCloseWithOutReward.OnNext(_entity);
        Close();
    }
}

/// <summary>The parts that all views of <see cref="IRewardWindow"/> have.</summary>
public class UiRewardBase : UiWindowView
{
    public required Label caption { get; init; }
    public required ButtonRewardSmart buttonReward { get; init; }
    public required Button buttonTickets { get; init; }
    public required Image icon { get; init; }
}
