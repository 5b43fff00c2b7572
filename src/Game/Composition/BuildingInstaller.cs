/*
 * Install is protected, so these four bindings are made only when the base class, which receives
 * the level switch, calls it. The rules have no order of their own here.
 */
using Keepshore.Game.Construction.Unlocks;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Composition;

/// <summary>Binds the rules by which buildings are unlocked.</summary>
public sealed class BuildingInstaller(LevelSwitch levels) : ASkipGameLogicSceneInstaller(levels)
{
    protected override void Install(Bindings bind)
    {
        bind.Single<UnlockBuildingRuleMatcher>();
        bind.Single<UnlockBuildingByRequiredBuildingRule>();
        bind.Single<UnlockBuildingByCastleLevelUpRule>();
        bind.Single<UnlockBuildingByResourceRule>();
    }
}
