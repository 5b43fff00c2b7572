using Keepshore.Engine.Triggers;

namespace Keepshore.Game.Characters.Tasks;

/// <summary>A way on which nobody notices the character: its body is off from the start to the end, however it ends.</summary>
public abstract class WithoutColliderTask : CharacterTask
{
    private Body? _body;

    protected override void OnSetUp()
    {
        base.OnSetUp();
        _body = Object.Get<Body>();
    }

    protected override void OnEnter() => _body?.IsEnabled = false;

    protected override void OnStop() => _body?.IsEnabled = true;
}
