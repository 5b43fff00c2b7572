namespace Keepshore.Engine.Entities.Systems;

/// <summary>Works on entities. The derived interfaces say when.</summary>
public interface ISystem;

/// <summary>Runs before the first update.</summary>
public interface IInitializeSystem : ISystem
{
    void Initialize();
}

/// <summary>Runs in every step, before the agents move.</summary>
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

/// <summary>Runs in every step, after all late updates.</summary>
public interface ICleanupSystem : ISystem
{
    void Cleanup();
}

/// <summary>Runs when the level ends, but not when the program closes.</summary>
public interface ITearDownSystem : ISystem
{
    void TearDown();
}
