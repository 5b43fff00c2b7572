using Keepshore.Engine.Assets;
using Keepshore.Engine.Solids;
using Keepshore.Game.Characters.Targets;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Characters.Indicators;

/// <summary>Shows health bars over characters and buildings. A bar is created only when there is something to show.</summary>
public sealed class HealthBars(GameConfig config, IServices services, AssetStore assets)
{
    /// <summary>Asset paths of the bars.</summary>
    public const string Hero = "Effects/HealthBarHero", Friend = "Effects/HealthBar", Enemy = "Effects/HealthBarEnemy",
        EnemyBig = "Effects/HealthBarEnemyBig";

    /// <summary>Name of the part of a building that marks where its bar hangs. Without such a part, the bar hangs over the roof.</summary>
    public const string AnchorName = "Bar";

    private readonly List<HealthBarView> _bars = [];
    private bool _areHidden;

    /// <summary>The visible bars with a number.</summary>
    public IEnumerable<HealthBarView> Numbered => _bars.Where(static bar => bar.TextHealth is { IsLive: true });

    public void Add(CharacterView character)
    {
        if (config.showOnlyIsMainPlayer && !character.IsEnemy && !character.IsMainPlayer)
            return;
        string kind = character.IsMainPlayer ? Hero : !character.IsEnemy ? Friend : character.CharacterData.IsBoss ? EnemyBig : Enemy;
        var bar = config.showHealthBars == EShowHealthBars.Always && (!config.showOnlyIsMainPlayer || character.IsMainPlayer) ? MakeBar() : null;
        character.Health.Subscribe(Update).TiedTo(character);

        void Update(float health)
        {
            bool isHurt = health < character.MaxHealth;
            bool showsOnlyWounds = config.showHealthBars == EShowHealthBars.HealthNotFull;
            if (bar is not { Object.IsActive: true })
            {
                // Otherwise, a character that gets a bar has one from the start. It appears again when the character is revived.
                bool isDue = showsOnlyWounds ? isHurt : bar is not null;
                bool isSoldiersBlow = character.DamagingLast is CharacterView { IsEnemy: false, IsMainPlayer: false };
                if (health <= 0 || !isDue || isSoldiersBlow)
                    return;
                (bar ??= MakeBar()).Object.IsActive = true;
            }
            bar.Set(health, character.MaxHealth);
            if (health <= 0)
                bar.Object.IsActive = false;
            else if (showsOnlyWounds && !isHurt)
                bar.HideLater(config.hideHealthBarTime);
        }

        HealthBarView MakeBar() => Make(kind, character.Object, character.Object.FindNamed("Head") ?? character.Object, config.healsBarCharacterOffsetY);
    }

    public void Add(OcBuildingTarget building)
    {
        HealthBarView? bar = null;
        building.OnDamage.Where(_ => !building.HasFallen).Subscribe(_ =>
        {
            bar ??= MakeOver(building);
            bar.Set(building.CurrentHealth, building.MaxHealth);
        }).TiedTo(building);
    }

    public void Show(bool value)
    {
        _areHidden = !value;
        _bars.ForEach(bar => bar.Show(value));
    }

    private static float TopOf(SceneObject thing)
    {
        float top = thing.Transform.Position.Y;
        foreach (var model in thing.FindAll<Model>())
            top = MathF.Max(top, model.Transform.Position.Y + model.Solid.Bounds.Max.Y * model.Transform.Scale.Y);
        return top;
    }

    private HealthBarView MakeOver(OcBuildingTarget building)
    {
        string kind = building.IsHighPriorityTarget || building.Entity.HasCastleMainLevel ? EnemyBig : Enemy;
        var bar = Make(kind, building.Object, building.Object, config.healsBarBuildingOffsetY);
        if (building.Object.FindNamed(AnchorName) is { } anchor)
            bar.Transform.Position = anchor.Transform.Position;
        return bar;
    }

    /// <param name="below">The bar is placed over the top of this part.</param>
    private HealthBarView Make(string kind, SceneObject owner, SceneObject below, float offset)
    {
        var bar = services.Copy(assets.Require<Template<HealthBarView>>(kind), owner);
        bar.Transform.LocalPosition = new Vector3(0, TopOf(below) - owner.Transform.Position.Y + offset, 0);
        bar.Show(!_areHidden);
        _bars.Add(bar);
        Disposable.Create(() => _bars.Remove(bar)).TiedTo(bar);
        return bar;
    }
}

/// <summary>One health bar. Lost health stays visible in a pale colour for a moment, and each hit makes the bar swell.</summary>
public sealed class HealthBarView : Component
{
    /// <summary>Duration of the swelling, in seconds.</summary>
    private const float SwellTime = .1f;

    private Clock _clock = null!;

    /// <summary>Rate per second at which the pale part shrinks. After the configured duration, about 5 % of it is left.</summary>
    private float _fadeRate;

    /// <summary>Seconds until the bar has its normal size again, and until it disappears; 0 if it stays.</summary>
    private float _swollen, _untilHidden;

    public required Gauge Gauge { get; init; }

    /// <summary>Shows the health as a number too, if present.</summary>
    public Label? TextHealth { get; init; }

    public void Construct(Clock clock, GameConfig config) => (_clock, _fadeRate) = (clock, 3 / MathF.Max(.1f, config.healthBarSliderLazyChangeDuration));

    public void Set(float health, float max)
    {
        float share = max > 0 ? Math.Clamp(health / max, 0, 1) : 0;
        if (share < Gauge.Share)
            _swollen = SwellTime;
        Gauge.Share = share;
        Gauge.PreviousShare = MathF.Max(share, Gauge.PreviousShare);
        _untilHidden = 0;
        TextHealth?.Text = ((long)health).ToFormatNumber();
    }

    public void Show(bool value)
    {
        Gauge.IsEnabled = value;
        TextHealth?.IsEnabled = value;
    }

    public void HideLater(float seconds) => _untilHidden = seconds;

    protected override void OnUpdate()
    {
        Gauge.PreviousShare = float.Lerp(Gauge.PreviousShare, Gauge.Share, MathF.Min(1, _fadeRate * _clock.Delta));
        if (_swollen > 0)
        {
            _swollen = MathF.Max(0, _swollen - _clock.Delta);
            Transform.LocalScale = new Vector3(1 + .2f * _swollen / SwellTime);
        }
        if (_untilHidden > 0 && (_untilHidden -= _clock.Delta) <= 0)
            Object.IsActive = false;
    }
}
