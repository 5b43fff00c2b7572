namespace Keepshore.Engine.Objects;

/// <summary>Ties what must not outlast something to it.</summary>
public static class LifetimeExtensions
{
    public static T TiedTo<T>(this T tied, Lifetime lifetime) where T : IDisposable
    {
        lifetime.Add(tied);
        return tied;
    }

    public static T TiedTo<T>(this T tied, ISceneItem item) where T : IDisposable => tied.TiedTo(item.Object.Lifetime);
}
