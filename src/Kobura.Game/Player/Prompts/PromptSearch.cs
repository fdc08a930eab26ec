using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Npc;
using Kobura.Game.Places;
using Kobura.Game.Places.Maps;
using Kobura.Game.Rides;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.People;

namespace Kobura.Game.Player;

/// <summary>
/// Finds what the player means: the thing in reach that is nearest to the middle of the view; failing that, what the avatar
/// stands before or right beside.
/// </summary>
internal sealed class PromptSearch(World world)
{
    private const float LookEvery = 0.15f;

    /// <summary>Metres within which a thing beside the avatar is in reach.</summary>
    private const float Touching = 0.9f;

    /// <summary>The same for people.</summary>
    private const float Talking = 1.8f;

    /// <summary>Metres within which the quest's target, or a thing before the avatar, counts as near.</summary>
    private const float NearMetres = 2f;

    /// <summary>How much the present target is preferred to others, so that the prompt doesn't flicker.</summary>
    private const float Loyalty = 0.05f;

    // Seconds after a new prompt in which its target is strongly preferred, so that the player can read it and press the key.
    private const float Reading = 1.5f;
    private const float WhileReading = 0.35f;

    // Seconds that pass between what one reads and the key.
    private const float Reaction = 0.6f;

    // How much rather the player means what is right before the avatar than what is further off.
    private const float Touched = 0.4f;

    // The same for what is within arm's reach and seen, however the avatar stands.
    private const float AtHand = 0.2f;

    // How much rather the player means the quest's target, also in a crowd. Right beside the avatar it is meant for sure.
    private const float Quest = 0.4f, InCrowd = 1.2f;
    private const float QuestIsHere = -3f;

    // Within these metres and in the window it is meant rather than a ball or an egg at the feet.
    private const float Called = 3.5f, QuestIsInView = -0.3f;

    // The quest's person is reached from further off than passers-by.
    private const float QuestReach = 6f;

    /// <summary>Metres within which a small thing lies at the avatar's feet, and its cost in the search: the lowest is meant.</summary>
    private const float AtFeet = 1.2f, ItsAtFeet = -1f;

    // Penalty for followers, who are always near, unless the quest leads to them.
    private const float ComesAlong = 0.7f;

    // Penalty for another player's ride: parked at a stable or a seat, it would take the key from those.
    private const float OfOthers = 0.7f;

    // Metres from the feet up to which something is as near as on the ground, such as a saddle on a carousel.
    private const float HandHeight = 1.2f;

    // Metres to either side from which one sees past something slim.
    private const float Lean = 0.7f;

    // How much rather the player means a seat that stops for a moment, such as on a sledge, than people around it.
    private const float AboutToLeave = 1f;

    // Metres further from which one gets into it: it has a rim.
    private const float Aboard = 1.2f;

    // A mere remark counts where no key would do anything.
    private const float Remark = 3f;
    private const float Aspect = 16f / 9f;

    // From the eyes up to where only walls are, also over furniture and doors.
    private static readonly Vector3 OverThings = Vector3.UnitY * 1.3f;
    private static readonly Vector3 ToHeads = Vector3.UnitY * 0.3f;

    /// <summary>How far from the middle things may lie, in parts of the view's height.</summary>
    private static readonly Vector2 Tolerance = new(0.34f, 0.5f);

    private static readonly int Solid = Layers.AllBut(AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC, AllStaticMemberVariable.Layer.NPCc);

    private readonly List<(Prompt Prompt, SceneObject Thing)> _near = [];
    private float _untilLook;
    private float _sinceFound;
    private (Prompt Prompt, SceneObject Thing)? _before;
    private string _wanted = "";

    public (Prompt Prompt, SceneObject Thing)? Found { get; private set; }

    /// <summary>What the quest leads to; null if it isn't on this map.</summary>
    public SceneObject? Sought { get; private set; }

    /// <summary>What a key pressed now is meant for: the last prompt still counts for a moment.</summary>
    public (Prompt Prompt, SceneObject Thing)? Meant(DialogueReader reader, SceneObject player) =>
        _sinceFound < Reaction && _before is { Thing: { IsDestroyed: false, Active: true } thing } before
        && Acts.IsNear(thing.Transform.Position, player.Transform.Position, MathF.Max(before.Prompt.Range, QuestReach)) && before.Prompt.Label(reader, thing).Length > 0
            ? before
            : Found;

    public void Look(DialogueReader reader, SceneObject player, Camera view, float seconds)
    {
        _untilLook -= seconds;
        if (_untilLook <= 0f)
        {
            _untilLook = LookEvery;
            Gather(player, _near);
            var next = QuestManager.Instance.Next;
            _wanted = next?.Target ?? "";

            // What lies in a locker is reached by the locker's door.
            Sought = next?.Thing ?? (_wanted.Length > 0 && _wanted != QuestHint.Anybody ? StoryAtlas.Instance.Find(_wanted) : null);
            if (Sought is { Tag: AllStaticMemberVariable.Tag.RESPAWN } person && _near.TrueForAll(n => n.Thing != person)
                && Acts.IsNear(person.Transform.Position, player.Transform.Position, QuestReach))
            {
                _near.Add((Doors.All<Prompt>().First(static p => p.Key == AllStaticMemberVariable.Tag.RESPAWN), person));
            }
        }

        _sinceFound += seconds;
        float loyalty = _sinceFound < Reading ? WhileReading : Loyalty;
        (Prompt Prompt, SceneObject Thing)? best = null;
        float least = float.MaxValue;
        bool isAtGoal = Sought is { IsDestroyed: false, Tag: AllStaticMemberVariable.Tag.RESPAWN }
            && Acts.IsNear(Sought.Transform.Position, player.Transform.Position, QuestReach);
        foreach (var candidate in _near)
        {
            float cost = Cost(candidate.Prompt, candidate.Thing, player, view) - candidate.Prompt.Weight - (candidate.Thing == Found?.Thing ? loyalty : 0f)
                - (!IsWanted(candidate.Thing) ? 0f
                    : candidate.Thing == Sought && candidate.Thing.Tag == AllStaticMemberVariable.Tag.RESPAWN ? InCrowd
                    : Quest)
                - (IsAboard(candidate.Thing) ? AboutToLeave : 0f)
                + (candidate.Prompt.Acts(candidate.Thing) ? 0f : Remark)
                + (candidate.Thing.Get<Ride>() is { IsOwn: false } ? OfOthers : 0f)
                + (Engagements.Of(candidate.Thing).Find(Favours.Follows)?.With == player && !IsWanted(candidate.Thing) ? ComesAlong : 0f);
            if (cost < least && (!isAtGoal || candidate.Prompt.Acts(candidate.Thing))
                && candidate.Prompt.Label(reader, candidate.Thing).Length > 0 && IsOpen(player, candidate.Prompt, candidate.Thing))
            {
                (best, least) = (candidate, cost);
            }
        }

        if (best?.Thing != Found?.Thing)
        {
            // What only flickered past wasn't read.
            _before = _sinceFound > Reaction ? Found : null;
            _sinceFound = 0f;
        }

        Found = best;
    }

    /// <summary>Whether the quest leads to it.</summary>
    public bool IsWanted(SceneObject thing) =>
        _wanted == QuestHint.Anybody
            ? thing.Tag == AllStaticMemberVariable.Tag.RESPAWN && DialogueManager.Instance.IsStranger(thing)
            : thing.Name == _wanted || thing == Sought;

    public static Vector3 MiddleOf(Prompt prompt, SceneObject thing) => thing.Transform.Position + (Vector3.UnitY * prompt.Height);

    /// <summary>Puts everything in a player's reach into the list, in place of what was there. From a saddle it reaches down beside the ride.</summary>
    public static void Gather(SceneObject player, List<(Prompt Prompt, SceneObject Thing)> near, float least = 0f)
    {
        var (world, at) = (player.World, player.Transform.Position);
        if (player.Get<Rider>()?.Carrier is { } carrier)
        {
            at.Y = carrier.Transform.Position.Y;
        }

        near.Clear();
        foreach (var prompt in Doors.All<Prompt>())
        {
            float range = MathF.Max(prompt.Range, least);
            foreach (var thing in prompt.IsName ? world.FindAll(prompt.Key) : world.FindAllTagged(prompt.Key))
            {
                var way = thing.Transform.Position - at;
                way.Y -= Math.Clamp(way.Y, 0f, HandHeight);
                if ((way.LengthSquared() < range * range || (way.LengthSquared() < (range + Aboard) * (range + Aboard) && IsAboard(thing))) && Person.CanBeMet(thing))
                {
                    near.Add((prompt, thing));
                }
            }
        }
    }

    /// <summary>Whether it is a seat that has stopped for the player.</summary>
    private static bool IsAboard(SceneObject thing) => thing.Tag == AllStaticMemberVariable.Tag.SCHOOL_CHAIR && thing.GetAbove<Shuttles>() is { IsWaiting: true };

    /// <summary>How far it is from being meant; endless for what isn't.</summary>
    private float Cost(Prompt prompt, SceneObject thing, SceneObject player, Camera view)
    {
        if (thing.IsDestroyed || !thing.Active)
        {
            return float.MaxValue;
        }

        var way = (thing.Transform.Position - player.Transform.Position) with { Y = 0f };
        float distance = way.Length();
        if (distance < NearMetres && IsWanted(thing))
        {
            return QuestIsHere;
        }

        if (thing.Tag == AllStaticMemberVariable.Tag.RESPAWN && !IsWanted(thing) && view.Object.Get<ClearView>()?.Shows(thing) == false)
        {
            return float.MaxValue;
        }

        // What lies at the avatar's feet is meant, whichever door it looks at.
        if (distance < AtFeet && (thing.Tag is AllStaticMemberVariable.Tag.KEY_ITEM or MissionManager.EggTag || thing.Template == QuestPapers.NoteTemplate))
        {
            return ItsAtFeet;
        }

        float beside = thing.Tag == AllStaticMemberVariable.Tag.RESPAWN ? Talking : Touching;
        bool isFaced = distance < NearMetres && Vector3.Dot(way, player.Transform.Forward) > distance * 0.8f;
        float touched = distance >= beside ? 0f : isFaced ? Touched : thing.Tag == AllStaticMemberVariable.Tag.RESPAWN ? 0f : AtHand;
        var middle = MiddleOf(prompt, thing);
        var seen = view.ToView(middle, Aspect);
        float wide = prompt.HalfWidth > 0f ? MathF.Abs(view.ToView(middle + (view.Transform.Right * prompt.HalfWidth), Aspect).X - seen.X) : 0f;
        var aside = new Vector2(MathF.Max(0f, MathF.Abs(seen.X - 0.5f) - wide) * Aspect, seen.Y - 0.5f);
        bool isAhead = seen.Z > 0f && Vector3.Dot(way, view.Transform.Forward) > -0.2f;
        if (isAhead && distance < Called && thing.Tag == AllStaticMemberVariable.Tag.RESPAWN && seen is { X: > 0f and < 1f, Y: > 0f and < 1f } && IsWanted(thing))
        {
            return QuestIsInView + (distance * 0.05f) - touched;
        }

        if (isAhead && MathF.Abs(aside.X) < Tolerance.X && MathF.Abs(aside.Y) < Tolerance.Y)
        {
            return new Vector2(aside.X, aside.Y * 0.4f).Length() + (distance * 0.05f) - touched;
        }

        // The quest's person can be talked to wherever one looks, as long as nothing else is meant.
        bool isCalled = distance < Called && thing.Tag == AllStaticMemberVariable.Tag.RESPAWN && IsWanted(thing);
        return isFaced ? 0.2f + (distance * 0.05f) - touched : distance < beside || isCalled ? 1f + distance : float.MaxValue;
    }

    /// <summary>Nothing stands between; the thing itself may, and what it lies on.</summary>
    public bool IsOpen(SceneObject player, Prompt prompt, SceneObject thing)
    {
        var (eyes, middle) = (player.Transform.Position + (Vector3.UnitY * 1.2f), MiddleOf(prompt, thing));

        // Things may stand in a wall, people only lean on its other side, and one talks to them over a piano.
        return thing.Get<Person>() is null
            ? IsSeen(eyes, middle, 0.6f)
            : IsSeen(eyes, middle, 0.2f) || IsSeen(eyes + ToHeads, middle + ToHeads, 0.2f) || LeansPast(1f) || LeansPast(-1f);

        // Behind a trunk or a lamp post somebody is heard as well.
        bool LeansPast(float side)
        {
            var leaning = eyes + (Vector3.Normalize(Vector3.Cross(Vector3.UnitY, middle - eyes)) * side * Lean);
            return IsFree(eyes, leaning, 0f) && IsSeen(leaning, middle, 0.2f);
        }

        bool IsSeen(Vector3 from, Vector3 to, float own) => IsFree(from, to, own, thing) && (!prompt.IsInRoom || IsInTheRoom(from, to, thing));
    }

    private bool IsInTheRoom(Vector3 eyes, Vector3 middle, SceneObject thing) =>
        (IsFree(eyes, middle, 0f) || IsFree(eyes + OverThings, (middle with { Y = eyes.Y }) + OverThings, 0.1f))
        && !world.All<Door>().Any(d => d.Object != thing && d.Closes(eyes, middle with { Y = eyes.Y }, out _));

    /// <param name="own">How much of the way before its end counts as the end itself.</param>
    /// <param name="thing">What lies there: its own corner, as of a broad cupboard, hides nothing of it.</param>
    private bool IsFree(Vector3 from, Vector3 to, float own, SceneObject? thing = null)
    {
        float length = Vector3.Distance(from, to);
        return !world.Get<PhysicsWorld>().Raycast(from, to - from, out var hit, length, Solid)
            || hit.Distance > length - own || (thing is not null && IsOf(thing, hit.Collider.Object));
    }

    private static bool IsOf(SceneObject thing, SceneObject? part)
    {
        for (; part is not null && part != thing; part = part.Parent)
        {
        }

        return part is not null;
    }
}
