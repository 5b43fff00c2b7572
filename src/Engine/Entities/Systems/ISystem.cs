namespace Keepshore.Engine.Entities.Systems;

/// <summary>Something that works on entities; further interfaces say when.</summary>
public interface ISystem;

/// <summary>Once, before the first update.</summary>
public interface IInitializeSystem : ISystem
{
    void Initialize();
}

/// <summary>In every step, before anything else moves.</summary>
public interface IFixedUpdateSystem : ISystem
{
    void FixedUpdate();
}

/// <summary>In every step.</summary>
public interface IUpdateSystem : ISystem
{
    void Update();
}

/// <summary>In every step, after all updates.</summary>
public interface ILateUpdateSystem : ISystem
{
    void LateUpdate();
}

/// <summary>At the end of every step.</summary>
public interface ICleanupSystem : ISystem
{
    void Cleanup();
}

/// <summary>Once, when the level ends.</summary>
public interface ITearDownSystem : ISystem
{
    void TearDown();
}
