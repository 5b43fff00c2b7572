/*
 * Adds two state services, but only if the base class finds that the active level is a played one.
 */
using Keepshore.Engine.Composition;
using Keepshore.Game.Data.States;

namespace Keepshore.Game.Shell.Composition;

/// <summary>Binds what offers need.</summary>
public sealed class OfferInstaller(Levels levels) : ASkipGameLogicSceneInstaller(levels)
{
    protected override void Install(Bindings bind)
    {
        bind.Single<OffersState>();
        bind.Single<PurchasesState>();
    }
}
