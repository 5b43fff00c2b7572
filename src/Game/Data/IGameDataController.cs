using Keepshore.Game.Data.Records;
using R3;

namespace Keepshore.Game.Data;

/// <summary>The save document as a level uses it: changed in place, written on request.</summary>
public interface IGameDataController
{
    GameDataVo CurrentGameData { get; }

    /// <summary>The player's progress was thrown away.</summary>
    Observable<Unit> OnReset { get; }

    /// <summary>The document, once all who take a part of it have done so; whoever comes later gets it at once.</summary>
    Observable<LoadedData> OnSetLoadedData { get; }

    bool IsDefaultData { get; }

    /// <summary>The document with its time and place, as it is written.</summary>
    GameDataVo GetCurrentGameDataForSaveOnly();

    void LoadLocalData(Action<bool>? result);

    /// <summary>Asks for a write, which follows within two seconds however many ask.</summary>
    void Save();

    /// <summary>Writes at once and tells whether all that the player has is on the disk. If not, the game keeps trying.</summary>
    bool SaveNow();

    /// <summary>Throws the player's progress away; a new game begins with the next level.</summary>
    void Reset();

    /// <summary>Hands the document to everybody in the level.</summary>
    void ApplyGameData();

    NoAdsOfferVo GetNoAdsOffer();
}
