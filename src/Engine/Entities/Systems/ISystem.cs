namespace Keepshore.Engine.Entities.Systems;

/// <summary>Works on entities. The derived interfaces say when.</summary>
public interface ISystem;

/// <summary>Runs once, before the first update.</summary>
public interface IInitializeSystem : ISystem
{
    void Initialize();
}

/// <summary>Runs in every step, before anything else moves.</summary>
public interface IFixedUpdateSystem : ISystem
{
    void FixedUpdate();
}

/// <summary>Runs in every step.</summary>
public interface IUpdateSystem : ISystem
{
    void Update();
}

/// <summary>Runs in every step, after all updates.</summary>
public interface ILateUpdateSystem : ISystem
{
    void LateUpdate();
}

/// <summary>Runs at the end of every step.</summary>
public interface ICleanupSystem : ISystem
{
    void Cleanup();
}

/// <summary>Runs once, when the level ends.</summary>
public interface ITearDownSystem : ISystem
{
    void TearDown();
}
