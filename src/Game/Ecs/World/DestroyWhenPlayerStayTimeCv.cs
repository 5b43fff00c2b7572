/*
 * Passes two reactive values, nearness and progress, on to a progress view and two callbacks.
 * Subscribe opens both subscriptions, and Dispose ends them.
 */
using Keepshore.Game.Ecs.Components.World;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Ui;
using R3;

namespace Keepshore.Game.Ecs.World;

/// <summary>Shows the hero how long he still has to stay.</summary>
public sealed class DestroyWhenPlayerStayTimeCv : GameCpView<DestroyWhenPlayerStayTimeComponent, DestroyWhenPlayerStayTimeValues>, IDisposable
{
    /// <summary>Without it nothing is shown and nobody is told.</summary>
    public AProgressView? progressView;
    public Action? onPlayerNearby;
    public Action? onPlayerFar;

    /// <summary>
    /// Empty until Subscribe runs, so Dispose also works on a view that never got an entity.
    /// </summary>
    private IDisposable _nearby = Disposable.Empty;
    private IDisposable _progress = Disposable.Empty;

    public void Dispose()
    {
        _nearby.Dispose();
        _progress.Dispose();
    }

    protected override void Subscribe(GameEntity entity)
    {
        // A reactive property sends its current value on subscription. With a progress view set
        // and the hero away, onPlayerFar is therefore called right here.
        _nearby = Value.IsPlayerNearby.Subscribe(OnPlayerNearbyChanged);
        _progress = Value.Progress.Subscribe(OnProgressChanged);
    }

    private void OnPlayerNearbyChanged(bool isNear)
    {
        if (progressView is null)
            return;
        progressView.SetActive(isNear);
        (isNear ? onPlayerNearby : onPlayerFar)?.Invoke();
    }

    private void OnProgressChanged(float value) => progressView?.SetProgress(value);
}
