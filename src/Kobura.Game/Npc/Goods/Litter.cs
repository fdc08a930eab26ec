/*
 * Keeps the litter that lies in a world and lets the player deal with it. Drop creates a piece in
 * this game only, and the number it carries is how other code finds the same piece again. The
 * prompt leads to TakeOrWipe, which wipes a spill here, passes a manga to MangaInHand and gives
 * the rest to TidyingUp. RevealOwner adds a glow as an object of its own, which must be destroyed
 * when its time is up or the litter goes.
 */
using System.Collections.Immutable;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Npc;

/// <summary>A piece of litter, which glows red while its owner is known.</summary>
public sealed class Litter : Component
{
    private const string Tag = "Litter";
    public const string ShakeTemplate = "Generic Items/NPC_DIRT_VOMIT";

    /// <summary>
    /// The order of the cases matters: a busy hand comes first, while spills and manga come before
    /// the test for full hands, so both can still be handled by somebody who carries five pieces.
    /// </summary>
    [Listed]
    private static readonly Prompt PickUp = new(Tag, static (_, it) => it.Get<Litter>() switch
    {
        _ when Handling.IsOwnHandBusy => "",
        { IsSpilled: true } => "Wipe it up",
        { IsManga: true } => "Take the manga",
        _ => TidyingUp.Own?.IsFull == true ? "" : "Pick up the litter",
    }, static (_, it) => it.Get<Litter>()!.TakeOrWipe(Avatar.Own(GameState.World)!.Object))
    {
        RangeMetres = 1.8f,
        CostBonus = 0.1f,
        NeedsSameRoom = true,
    };

    private const float LyingHeightMetres = 0.035f;

    private const float WipeRadiusMetres = 0.8f;

    private static readonly Prop Glow = new(static m => m.Paint(Palette.Red, Finish.Glow).Disc(new Vector3(0f, 0.012f, 0f), Vector3.UnitY, 0.16f, 20));

    /// <summary>
    /// The position in this list is what Kind holds and what DropLitter is given, so a changed
    /// order changes the meaning of every stored index.
    /// </summary>
    public static readonly ImmutableArray<string> Kinds = ["Generic Items/DRINKING_BOTTLE_EMPTY", "Generic Items/FOOD_BURGER_EMPTY", MangaInHand.Template, ShakeTemplate];

    private float _glowSeconds;
    private SceneObject? _glow;

    /// <summary>Number of the piece, which is the same in all games of a room.</summary>
    public int Id { get; private init; }

    /// <summary>Index of the template in <see cref="Kinds"/>.</summary>
    public int Kind { get; private init; }

    public Vector3 At { get; private init; }

    public bool IsSpilled { get; private init; }

    public bool IsManga { get; private init; }

    /// <summary>The owner's name while the piece glows; otherwise empty.</summary>
    public string DroppedBy { get; private set; } = "";

    /// <summary>
    /// World time of the call to RevealOwner, not of the moment when the piece fell.
    /// </summary>
    public double DroppedTime { get; private set; }

    public bool IsOwnerBlamed { get; set; }

    /// <summary>Creates a piece of litter in this game only. <see cref="DropLitter"/> does it for the whole room.</summary>
    /// <param name="id">Number of the piece; 0 for a new number.</param>
    public static Litter Drop(World world, string template, Vector3 at, int id = 0)
    {
        var it = world.Spawn(template, at, Angles.ToRotation(0f, world.Random.Next(360), 0f));
        // A spill stays flat as spawned; other pieces are tipped over by 90 degrees and raised a
        // little.
        if (template != ShakeTemplate)
        {
            it.Transform.Rotation *= Angles.ToRotation(90f, 0f, 0f);
            it.Transform.Position += Vector3.UnitY * LyingHeightMetres;
        }

        (it.Tag, it.Maker) = (Tag, null);
        // At keeps the position passed in, without the raise. The template has to be in Kinds,
        // since IndexOf otherwise gives -1.
        return it.Add(
            new Litter
            {
                Id = id == 0 ? NewId(world) : id, Kind = Kinds.IndexOf(template), At = at, IsSpilled = template == ShakeTemplate,
                IsManga = template == MangaInHand.Template,
            });
    }

    /// <summary>
    /// Starts at 1 because Drop reads 0 as a request for a new number.
    /// </summary>
    public static int NewId(World world) => world.Random.Next(1, int.MaxValue);

    public static Litter? Find(World world, int id) => world.All<Litter>().FirstOrDefault(l => l.Id == id);

    public static void WipeSpills(World world, Vector3 hand)
    {
        // The array is complete before the first Destroy, so removing spills cannot disturb the
        // search. Distances are compared squared, here against 0.64.
        foreach (var spill in world.All<Litter>().Where(l => l.IsSpilled && Vector3.DistanceSquared(l.At, hand) < WipeRadiusMetres * WipeRadiusMetres).ToArray())
        {
            spill.Object.Destroy();
        }
    }

    public void RevealOwner(string who)
    {
        (DroppedBy, DroppedTime, _glowSeconds) = (who, World.Time.Now, 100f + (World.Random.NextSingle() * 100f));
        _glow = World.Create("Glow");
        _glow.Maker = null;
        // Takes the raise from Drop off again, so that the disc lies at ground height under a
        // bottle as well as under a spill.
        _glow.Transform.Position = Transform.Position with { Y = Transform.Position.Y - (IsSpilled ? 0f : LyingHeightMetres) };
        Glow.Build(_glow);
    }

    private void TakeOrWipe(SceneObject player)
    {
        if (IsSpilled)
        {
            Handling.Begin(player, Handling.Clear(player, this), stands: true);
        }
        else if (IsManga)
        {
            player.Get<MangaInHand>()?.Take(this);
        }
        else
        {
            player.Get<TidyingUp>()?.PickUp(this);
        }
    }

    protected override void OnFrame(float seconds)
    {
        // The subtraction inside the condition lets the end run once, in the frame in which the
        // time passes zero.
        if (_glowSeconds > 0f && (_glowSeconds -= seconds) <= 0f)
        {
            DroppedBy = "";
            _glow?.Destroy();
        }
    }

    protected override void OnDestroy() => _glow?.Destroy();
}
