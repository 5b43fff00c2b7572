/*
 * Checks that the link between a view and an entity ends exactly once, whichever side ends it, and
 * that a linked view refuses a second entity. The constructor puts the view on a scene object and
 * links it, so a test starts with a live link. TreeView writes its callbacks into a list, and the
 * test compares that list and the entity's retain count with what the ending should leave.
 */
using Keepshore.Engine.Entities;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Tests.Entities.Sample;
using Xunit;

namespace Keepshore.Engine.Tests.Entities;

public sealed class LinkableViewTests
{
    private readonly ForestContext _forest = new();
    private readonly Scene _scene = new(new Log());
    private readonly TreeView _view = new();
    private readonly ForestEntity _tree;

    public LinkableViewTests()
    {
        _tree = _forest.CreateEntity();
        _scene.Add(new SceneObject("tree", _view));
        _view.Link(_tree);
        // Linking the same entity again does nothing.
        _view.Link(_tree);
    }

    [Theory]
    [InlineData("entity is destroyed", "subscribed,unsubscribed,cleared")]
    [InlineData("object is destroyed", "subscribed,unsubscribed")]
    [InlineData("view is unlinked", "subscribed,unsubscribed,cleared")]
    public void TheLinkEndsOnce(string end, string expected)
    {
        // The ending is repeated, so a callback that ran a second time would show up in the list.
        for (int i = 0; i < 2; i++)
        {
            if (end == "entity is destroyed")
                _tree.Destroy();
            else if (end == "object is destroyed")
                _view.Object.Destroy();
            else
                _view.Unlink();
        }
        Assert.Equal(expected, string.Join(",", _view.Calls));
        // The context itself retains an entity until it is destroyed.
        Assert.Equal(end == "entity is destroyed" ? 0 : 1, _tree.RetainCount);
    }

    [Fact]
    public void AViewHasOnlyOneEntity()
    {
        // The message names the entity linked in the constructor, which has creation index 0, not
        // the new one that is refused.
        var error = Assert.Throws<EntityException>(() => _view.Link(_forest.CreateEntity()));
        Assert.Equal("EntityLink is already linked to Entity_0()!", error.Message);
    }

    private sealed class TreeView : LinkableView<ForestEntity>
    {
        public List<string> Calls { get; } = [];

        protected override void Subscribe(ForestEntity entity) => Calls.Add("subscribed");

        protected override void OnUnsubscribe() => Calls.Add("unsubscribed");

        protected override void OnClear()
        {
            Calls.Add("cleared");
            // Destroying the object from inside the callback is another way to end the link, yet
            // the expected list still holds a single "unsubscribed".
            Object.Destroy();
        }
    }
}
