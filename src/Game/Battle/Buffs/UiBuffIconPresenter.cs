/*
 * Shows an icon with a countdown for the buff that became active last, except in travel levels.
 * The presenter listens through the singleton entity and links the icon view to the buff. From
 * then on the view follows the duration of that buff itself, until the link is cleared and it
 * hides.
 */
using Keepshore.Engine.Assets;
using Keepshore.Game.Ecs;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Game.Battle.Buffs;

/// <summary>Shows the active buff and its remaining time at home.</summary>
public sealed class UiBuffIconPresenter(BuffContext buffs, ISceneController scenes, AssetStore assets) : UiPresenter<UiBuffIconView>
{
    public override void Initialize()
    {
        base.Initialize();
        View.Object.IsActive = !scenes.IsTravelLevel;
        View.iconView.Object.IsActive = false;
        if (scenes.IsTravelLevel)
            return;
        // Provides the entity that the next line subscribes on, so the order matters.
        buffs.IsSingleton = true;
        buffs.SingletonEntity!.SubscribeAnyApplied(Show).TiedTo(Disposables);
    }

    private void Show(BuffEntity buff)
    {
        View.iconView.Unlink();
        View.iconView.icon.Picture = BuffVisualData.Of(assets, buff.BuffType.Value)?.icon;
        View.iconView.Link(buff);
    }
}

public sealed class UiBuffIconView : UiView
{
    public required UiBuffIconItemView iconView { get; init; }
}

/// <summary>The icon of one buff, shown until the buff ends.</summary>
public sealed class UiBuffIconItemView : LinkableUiView<BuffEntity>
{
    private int _seconds;

    public required Image icon { get; init; }
    public required Label timerText { get; init; }

    protected override void Subscribe(BuffEntity entity)
    {
        Show(true);
        // A positive time rounds up to at least 1, so the first one differs from 0 and is written.
        _seconds = 0;
        entity.SubscribeDuration((_, seconds) => ShowTime(seconds), invokeOnSubscribe: true).TiedTo(this);
    }

    protected override void OnClear() => Hide();

    private void ShowTime(float seconds)
    {
        // Rounding up shows 59.2 seconds as 60, and the text is rewritten only when the whole
        // second changes.
        int whole = (int)MathF.Ceiling(seconds);
        if (whole == _seconds)
            return;
        _seconds = whole;
        timerText.Text = TimeUtils.ToHmsString((long)whole);
    }
}
