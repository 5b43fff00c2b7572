namespace Keepshore.Game.Ecs.Components.Buildings;

/// <summary>Where a building stands in making its units.</summary>
public abstract class CharacterProductionComponent<T> : DataComponent<T> where T : class
{
    public int QueueProduction;
    public bool CanProduce;
    public bool IsInProduceProcess;

    /// <summary>Seconds left for the current unit.</summary>
    public float ProductionTimer;
}
