namespace Keepshore.Game.Buildings;

/// <summary>Keeps the buildings of the level and the save alike.</summary>
public interface IBuildingsController
{
    /// <summary>Writes the building's level into the document, and asks for no write.</summary>
    void SaveBuildingData(BuildingView view);
}
