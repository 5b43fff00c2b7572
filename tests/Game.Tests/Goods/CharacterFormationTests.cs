/*
 * Checks how a formation hands out its places, which are the children of its scene object in
 * order, up to the maximum size given to Join.
 */
using Keepshore.Engine.Objects;
using Keepshore.Game.Characters;
using Keepshore.Game.Goods.Trade;
using Xunit;

namespace Keepshore.Game.Tests.Goods;

public sealed class CharacterFormationTests
{
    private readonly Scene _scene = new(new());

    [Fact]
    public void CustomersKeepTheirPlaceUntilTheyLeaveOrVanish()
    {
        var queue = new CharacterFormation();
        var places = new SceneObject("queue", queue);
        places.Add(new SceneObject("front"));
        places.Add(new SceneObject("back"));
        _scene.Add(places);
        var (first, second, third) = (AddCustomer(), AddCustomer(), AddCustomer());
        Assert.Equal(queue.Items[0], queue.Join(first, 1));
        Assert.Null(queue.Join(second, 1));
        Assert.Equal(queue.Items[1], queue.Join(second, 2));
        // There are only two places, whatever the maximum size.
        Assert.Null(queue.Join(third, 9));
        queue.FreeItem(first);
        // The second customer stays at the back although the front is free.
        Assert.Equal(queue.Items[1], queue.Join(second, 2));
        // A destroyed customer drops out without a call to FreeItem. The third then gets the first
        // free place, the front.
        second.Object.Destroy();
        Assert.Empty(queue.Characters);
        Assert.Equal(queue.Items[0], queue.Join(third, 2));

        CharacterView AddCustomer()
        {
            var customer = new CharacterView();
            _scene.Add(new SceneObject("customer", customer));
            return customer;
        }
    }
}
