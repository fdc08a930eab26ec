using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Places.Building;
using Kobura.Game.Player;

namespace Kobura.Game.Npc;

/// <summary>Something that somebody has left lying about. For a while it glows red and betrays who that was.</summary>
public sealed class Litter : Component
{
    private const string Tag = "Litter";
    private const string Shake = "Generic Items/NPC_DIRT_VOMIT";
    private const string Manga = "Generic Items/GENERIC_MANGA";

    [Listed]
    private static readonly Prompt PickUp = new(Tag, static (_, it) => it.Get<Litter>() is { IsSpilled: true } ? "Wipe it up" : it.Get<Litter>() is { IsManga: true } ? "Tidy it away" : "Pick it up", static (_, it) =>
        Handling.Begin(UIOptions.Instance.targetPlayer!, Handling.Clear(UIOptions.Instance.targetPlayer!, it.Get<Litter>()!)))
    {
        Range = 1.8f,
        Weight = 0.1f,
    };

    private const float Lying = 0.035f;

    private static readonly Prop Glow = new(static m => m.Paint(Palette.Red, Finish.Glow).Disc(new Vector3(0f, 0.012f, 0f), Vector3.UnitY, 0.16f, 20));

    private float _glows;
    private SceneObject? _glow;

    public bool IsSpilled { get; private init; }

    public bool IsManga { get; private init; }

    /// <summary>Who dropped it, for as long as one can tell; empty for nobody.</summary>
    public string DroppedBy { get; private set; } = "";

    /// <summary>Lays something down there.</summary>
    public static Litter Drop(World world, string template, Vector3 at)
    {
        var it = world.Spawn(template, at, Angles.ToRotation(0f, world.Random.Next(360), 0f));
        if (template != Shake)
        {
            // It has fallen over.
            it.Transform.Rotation *= Angles.ToRotation(90f, 0f, 0f);
            it.Transform.Position += Vector3.UnitY * Lying;
        }

        it.Tag = Tag;
        return it.Add(new Litter { IsSpilled = template == Shake, IsManga = template == Manga });
    }

    /// <summary>A milk shake that somebody has spilled.</summary>
    public static Litter Spill(World world, Vector3 at) => Drop(world, Shake, at);

    /// <summary>Shows whose it is, for one or two minutes.</summary>
    public void Betray(string who)
    {
        (DroppedBy, _glows) = (who, 100f + (World.Random.NextSingle() * 100f));
        _glow = World.Create("Glow");
        _glow.Transform.Position = Transform.Position with { Y = Transform.Position.Y - (IsSpilled ? 0f : Lying) };
        Glow.Build(_glow);
    }

    protected override void OnFrame(float seconds)
    {
        if (_glows > 0f && (_glows -= seconds) <= 0f)
        {
            DroppedBy = "";
            _glow?.Destroy();
        }
    }

    protected override void OnDestroy() => _glow?.Destroy();
}
