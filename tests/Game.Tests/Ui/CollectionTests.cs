/*
 * Checks how UiCollection and TemplatePool hand out rows made from a template and take them back
 * for reuse, using a bare scene without a running game.
 */
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Objects;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Ui;

public sealed class CollectionTests
{
    /// <summary>
    /// Shared by both tests, which is possible because the factory makes a new object for each row.
    /// _root, in contrast, is new for each test.
    /// </summary>
    private static readonly Template<UiView> Row = new("Row", static () => new SceneObject("", new Rect()).Add(new UiView()));

    private readonly SceneObject _root = new Scene(new Log()).Add(new SceneObject("List", new Rect()));

    [Fact]
    public void AListReusesItsHiddenRows()
    {
        var list = _root.Add(new UiCollection<UiView>(_root, Row));
        list.InitPool(3);
        var first = new[] { list.GetPoolItem(), list.GetPoolItem(), list.GetPoolItem() };
        Assert.Equal(first, list.GetItems());
        // The pool was filled with three rows, so a fourth request has to make another.
        list.GetPoolItem();
        Assert.Equal(4, list.Count());

        list.ReleasePoolItem(first[1]);
        Assert.Same(first[1], list.GetPoolItem());

        bool isOver = false;
        list.ItemsCompositeDisposable.Add(Disposable.Create(() => isOver = true));
        list.Clear();
        // Clear takes the rows off the root and also ends what was tied to their lifetime.
        Assert.Equal((0, 0, true), (list.Count(), _root.Children.Count, isOver));
        // The lifetime continues for the next rows.
        list.ItemsCompositeDisposable.Add(Disposable.Create(() => isOver = false));
        // A composite that stayed disposed would have run the new action at once and set isOver to
        // false.
        Assert.True(isOver);
    }

    [Fact]
    public void APoolGrowsAndIgnoresForeignItems()
    {
        var pool = new TemplatePool<UiView>(Row, _root, 1);
        var (first, second) = (pool.GetFirstAvailable(), pool.GetFirstAvailable());
        // Made from the same template but not by the pool, so Release must leave it active.
        var stranger = _root.Add(Row.Make().Object).Require<UiView>();
        pool.Release(stranger);
        pool.Release(first);

        Assert.True(stranger.Object.IsActive);
        Assert.Equal([second], pool.GetActiveTemplates());
        Assert.Same(first, pool.GetFirstAvailable());
    }
}
