/*
 * Exercises ObjectPool by counting constructed Coin components and watching where their objects
 * stand. The constructor resets the app, then makes a template holding a Coin, an empty place and
 * an empty pool. Coin keeps a static count of constructions, shared by the tests, and a list per
 * instance of the callbacks it received.
 */
using Dova.Engine;
using Vell.Pooling;

namespace Vell.Tests.Pooling;

public sealed class ObjectPoolTests
{
    readonly SceneObject template;
    readonly SceneObject place;
    readonly ObjectPool pool;

    public ObjectPoolTests()
    {
        App.Reset();
        Coin.Made = 0;
        template = Templates.Build(() =>
        {
            var coin = new SceneObject("Coin");
            coin.AddComponent<Coin>();
            return coin;
        });
        place = new SceneObject("Place");
        pool = new SceneObject("Pool").AddComponent<ObjectPool>();
        // Building the template constructs a Coin too, so the count restarts here to cover copies
        // alone.
        Coin.Made = 0;
    }

    [Theory]
    [InlineData(0, 1, 1)]
    [InlineData(1, 1, 1)]
    [InlineData(1, 2, 3)]
    [InlineData(5, 6, 15)]
    public void Grows_by_twice_its_first_size(int initialSize, int spawned, int made)
    {
        pool.CreatePool(template, initialSize);
        // The pool exists already, so asking for 50 adds nothing. From 5, the sixth spawn makes 2
        // * 5 more, 15 in all; from 0, the first spawn makes one.
        pool.CreatePool(template, 50);
        for (var i = 0; i < spawned; i++)
            pool.Spawn(template, place, false);
        Assert.Equal((spawned, made), (place.Children.Count, Coin.Made));
    }

    [Fact]
    public void Adopts_placed_copies_first()
    {
        var coins = Enumerable.Range(0, 3).Select(_ => Templates.Instantiate(template, place)).ToList();
        var other = new SceneObject("Other").AddComponent<ObjectPool>(p =>
        {
            p.poolTemplates = [template];
            p.templateMap = [new() { Template = template, Instances = coins }];
        });
        // The three placed copies count towards the pool's five, so two more are made, and the
        // three leave their place.
        Assert.Equal((5, 0), (Coin.Made, place.Children.Count));
        var spawned = Enumerable.Range(0, 5).Select(_ => other.Spawn(template, place, false)!).ToList();
        Assert.Empty(coins.Except(spawned));
        Assert.Equal(5, Coin.Made);
    }

    [Fact]
    public void A_copy_comes_back_once_and_to_its_own_pool()
    {
        pool.CreatePool(template, 1);
        var other = new SceneObject("Other").AddComponent<ObjectPool>();
        other.CreatePool(template, 0);
        var coin = pool.Spawn(template.GetComponent<Coin>(), place, false)!;
        var last = new SceneObject("Last", place);

        // The coin returns to the pool that made it even when another is asked; the second call is
        // ignored, hence one recycle heard.
        other.Recycle(coin);
        pool.Recycle(coin);
        Assert.Equal((false, "spawn recycle"), (coin.Owner.IsActive, string.Join(' ', coin.Heard)));

        Assert.Same(coin.Owner, pool.Spawn(template, place, false));
        // A respawned object goes behind its present siblings.
        Assert.Equal([last, coin.Owner], place.Children);
        Assert.NotSame(coin.Owner, pool.Spawn(template, place, false));
    }

    [Fact]
    public void A_copy_destroyed_at_rest_is_skipped_and_a_stranger_is_destroyed()
    {
        pool.CreatePool(template, 1);
        var coin = pool.Spawn(template, place, false)!;
        pool.Recycle(coin);
        coin.Destroy();
        Assert.True(pool.Spawn(template, place, false).IsAlive());

        // The pool did not make this object, so recycling destroys it.
        pool.Recycle(place);
        Assert.False(place.IsAlive());
        Assert.Null(pool.Spawn(new SceneObject(), pool.Owner, false));
    }

    sealed class Coin : Component, IPoolable
    {
        public Coin() => Made++;

        public static int Made { get; set; }

        public List<string> Heard { get; } = [];

        public void OnSpawn() => Heard.Add("spawn");

        public void OnRecycle() => Heard.Add("recycle");
    }
}
