namespace Keepshore.Game.Characters.Attacks;

/// <summary>The pool of all projectiles in a level. Those that have landed or flown too long are used again.</summary>
public sealed class ArrowPool(IServices services, Clock clock) : ITickable
{
    private readonly Dictionary<Template<BulletFly>, Stack<BulletFly>> _idle = [];
    private readonly List<(BulletFly Bullet, Stack<BulletFly> Idle, double End)> _flying = [];

    /// <param name="lifeTime">Seconds after which the projectile is taken back wherever it is.</param>
    public BulletFly Take(Template<BulletFly> template, float lifeTime)
    {
        var idle = _idle.GetOrAdd(template, static _ => new());
        if (idle.TryPop(out var bullet))
            bullet.Object.IsActive = true;
        else
            bullet = services.Copy(template);
        _flying.Add((bullet, idle, clock.Time + lifeTime));
        return bullet;
    }

    /// <summary>Returns a projectile to the pool. Further calls do nothing.</summary>
    public void PutBack(BulletFly bullet)
    {
        for (int i = 0; i < _flying.Count; i++)
        {
            if (_flying[i].Bullet != bullet)
                continue;
            PutBack(i);
            return;
        }
    }

    public void Tick()
    {
        for (int i = _flying.Count - 1; i >= 0; i--)
        {
            if (clock.Time >= _flying[i].End)
                PutBack(i);
        }
    }

    private void PutBack(int index)
    {
        var (bullet, idle, _) = _flying[index];
        _flying[index] = _flying[^1];
        _flying.RemoveAt(_flying.Count - 1);
        bullet.Object.IsActive = false;
        idle.Push(bullet);
    }
}
