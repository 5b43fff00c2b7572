using System.Numerics;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Characters;
using Keepshore.Game.Economy.Purse;
using Keepshore.Game.Economy.Stocks;
using Keepshore.Game.Ui.Collections;
using Keepshore.Game.Ui.Widgets;

namespace Keepshore.Game.Buildings.Zones;

/// <summary>What is written on the ground of a zone.</summary>
public class CanvasTriggerZone : Component
{
    /// <summary>Grows from the lower edge as the zone is filled.</summary>
    public Image? imageProgress { get; init; }

    public void SetProgress(float progress) => imageProgress?.FillAmount = progress;
}

/// <summary>Shows what is left to pay.</summary>
public sealed class CanvasBuild(UiCollection<UiCurrencyView> collectionCurrencyView) : CanvasTriggerZone
{
    public UiCollection<UiCurrencyView> CollectionCurrencyView => collectionCurrencyView;

    /// <summary>Without it the zone only tells its price.</summary>
    public ZoneHelp? Help { get; init; }

    /// <summary>The prices by the ids of their currencies.</summary>
    public Dictionary<string, UiCurrencyView> Currencies { get; } = [];

    public void Draw(IReadOnlyList<CurrencyAccount> prices)
    {
        if (prices.Count != Currencies.Count || !prices.All(price => Currencies.ContainsKey(price.Currency.Id)))
        {
            Currencies.Clear();
            collectionCurrencyView.Clear();
        }
        foreach (var price in prices)
            Draw(price);
        SetProgress(prices.Count > 0 ? prices.Average(static price => price.Progress) : 0);
    }

    private void Draw(CurrencyAccount price)
    {
        if (!Currencies.TryGetValue(price.Currency.Id, out var view))
        {
            Currencies.Add(price.Currency.Id, view = collectionCurrencyView.AddItem());
            view.SetCurrencyId(price.Currency.Id);
            view.icon.Picture = price.Currency.icon;
        }
        else if (view.Amount == price.Remaining)
        {
            return;
        }
        view.SetAmount(price.Remaining);
        view.Redraw(price.Remaining);
    }
}

/// <summary>Tells what a locked building waits for.</summary>
public sealed class CanvasRequiredLevel : Component
{
    public required Label textLevel { get; init; }

    public required Label textCaption { get; init; }

    public required SceneObject iconLevelStar { get; init; }
}

/// <summary>A sign that opens for a hero who comes near, and leaves the view free for all others.</summary>
/// <param name="reach">From how far it is seen.</param>
public sealed class SignForNear(float reach) : Component
{
    private const float OpenTime = .2f;

    private Clock _clock = null!;
    private TweenSystem _tweens = null!;
    private ICharactersController _characters = null!;
    private Vector3 _scale;
    private bool _isOpen;

    public void Construct(Clock clock, TweenSystem tweens, ICharactersController characters)
    {
        (_clock, _tweens, _characters, _scale) = (clock, tweens, characters, Transform.LocalScale);
        Transform.LocalScale = Vector3.Zero;
    }

    protected override void OnUpdate()
    {
        if (!_clock.Every(4) || _characters.PlayerMain is not { } hero)
            return;
        bool isNear = CharactersHelper.FlatDistance(hero.Transform.Position, Transform.Position) < reach;
        if (isNear == _isOpen)
            return;
        _isOpen = isNear;
        _tweens.Scale(this, isNear ? _scale : Vector3.Zero, OpenTime).Ease(isNear ? Eases.OutBack : Eases.InQuad).TiedTo(this);
    }
}
