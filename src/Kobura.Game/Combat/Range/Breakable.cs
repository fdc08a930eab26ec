/*
 * Bursts its object into small coloured shards when the Life beside it runs out. OnStart
 * subscribes to that Life, so it must be on the same object by then. Break plays the sound, throws
 * the shards, raises Burst, and then destroys the object or, with ComesBack, only switches it off.
 */
using System.Collections.Concurrent;
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Audio;
using Kobura.Stage.Models;

namespace Kobura.Game.Combat;

public sealed class Breakable : Component
{
    private const int ShardCount = 7;

    private const float ShardSeconds = 25f;

    /// <summary>
    /// One shape per colour, shared by all instances; each shard scales it to its own size.
    /// </summary>
    private static readonly ConcurrentDictionary<Color, Prop> Shards = [];

    public Color Color { get; set; } = Color.White;

    public string Sound { get; set; } = "Fragile_GlassShatter1";

    public bool ComesBack { get; set; }

    public event Action? Burst;

    protected override void OnStart() => Object.Get<Life>()!.RanOut += _ => Break();

    private void Break()
    {
        AudioManagerArchive.Instance.PlayAt(Sound, Transform.Position);
        var shard = Shards.GetOrAdd(Color, static color => new Prop(m => m.Paint(color).Block(new(-0.5f, -0.5f, -0.12f), new(0.5f, 0.5f, 0.12f), 0.08f)));

        var size = Object.GetBelow<BoxCollider>()?.Size ?? new Vector3(0.2f);
        for (int i = 0; i < ShardCount; i++)
        {
            var off = new Vector3(World.Random.NextSingle() - 0.5f, World.Random.NextSingle(), World.Random.NextSingle() - 0.5f) * size;
            var bit = World.Create("Shard");
            bit.Transform.SetPositionAndRotation(Transform.Position + off, Angles.ToRotation(World.Random.Next(360), World.Random.Next(360), 0f));
            // A shard measures 20 to 40 % of the mean of width and height, but at least 3 cm. A
            // box of 0.16 by 0.27 m has a mean of 0.215, so its shards are 0.043 to 0.086 m.
            float part = MathF.Max(0.03f, (size.X + size.Y) / 2f * (0.2f + (0.2f * World.Random.NextSingle())));
            var model = bit.AddChild("Model");
            shard.Build(model);
            model.Transform.LocalScale = new Vector3(part);
            bit.Add<BoxCollider>(c => (c.Size, c.BlocksPaths) = (new Vector3(part, part, part * 0.3f), false));
            bit.Add<RigidBody>(b => (b.Mass, b.Velocity) = (0.05f, (off * 6f) + (Vector3.UnitY * World.Random.NextSingle())));
            bit.Add<ShrinksAway>(s => s.LifeSeconds = ShardSeconds);
        }

        // Raised while the object is still active, before it is switched off or destroyed.
        Burst?.Invoke();
        if (ComesBack)
        {
            Object.ActiveSelf = false;
        }
        else
        {
            Object.Destroy();
        }
    }
}
