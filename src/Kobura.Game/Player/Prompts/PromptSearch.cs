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
/// Finds the target of the key "Use". The thing with the lowest cost wins. The cost is the distance from the middle of the view, in parts of the
/// view's height, plus a little for each metre to the avatar.
/// </summary>
internal sealed class PromptSearch(World world)
{
    private const float SearchSeconds = 0.15f;

    private const float ThingReachMetres = 0.9f;

    private const float PersonReachMetres = 1.8f;

    private const float NearMetres = 2f;

    // Prevents flickering.
    private const float CurrentTargetBonus = 0.05f;

    // Players need time to read a new prompt and press the key.
    private const float NewPromptSeconds = 1.5f;
    private const float NewPromptBonus = 0.35f;

    private const float ReactionSeconds = 0.6f;

    private const float FacedBonus = 0.4f;

    private const float UnfacedBonus = 0.2f;

    private const float QuestBonus = 0.4f, QuestPersonBonus = 1.2f;
    private const float NearQuestTargetCost = -3f;

    private const float QuestPersonMetres = 3.5f, VisibleQuestPersonCost = -0.3f;

    private const float QuestPersonReachMetres = 6f;

    private const float FeetMetres = 1.2f, ThingAtFeetCost = -1f;

    // Followers are always near.
    private const float FollowerPenalty = 0.7f;

    // The ride may stand before a stable or a seat that the player wants to use.
    private const float OthersRidePenalty = 0.7f;

    private const float HandHeightMetres = 1.2f;

    private const float LeanMetres = 0.7f;

    private const float WaitingSeatBonus = 1f;

    private const float ExtraSeatReachMetres = 1.2f;

    // Remarks give way to actions.
    private const float RemarkPenalty = 3f;

    private const float AspectRatio = 16f / 9f;

    private static readonly Vector3 RiseOverFurniture = Vector3.UnitY * 1.3f;

    private static readonly Vector3 RiseOverPiano = Vector3.UnitY * 0.3f;

    private static readonly Vector2 MostOffsetShares = new(0.34f, 0.5f);

    private static readonly int Solid = Layers.AllBut(AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC, AllStaticMemberVariable.Layer.NPCc);

    private readonly List<(Prompt Prompt, SceneObject Thing)> _near = [];
    private float _untilSearch;
    private float _sinceFound;
    private (Prompt Prompt, SceneObject Thing)? _previous;
    private string _questTargetName = "";

    public (Prompt Prompt, SceneObject Thing)? Found { get; private set; }

    public SceneObject? QuestTarget { get; private set; }

    /// <summary>For a moment after a change, the previous prompt still counts.</summary>
    public (Prompt Prompt, SceneObject Thing)? TargetOfPress(DialogueReader reader, SceneObject player) =>
        _sinceFound < ReactionSeconds && _previous is { Thing: { IsDestroyed: false, Active: true } thing } before
        && Acts.IsNear(thing.Transform.Position, player.Transform.Position, MathF.Max(before.Prompt.RangeMetres, QuestPersonReachMetres)) && before.Prompt.Label(reader, thing).Length > 0
            ? before
            : Found;

    public void Look(DialogueReader reader, SceneObject player, Camera view, float seconds)
    {
        _untilSearch -= seconds;
        if (_untilSearch <= 0f)
        {
            _untilSearch = SearchSeconds;
            Gather(player, _near);
            var next = QuestManager.Instance.NextStep;
            _questTargetName = next?.Target ?? "";

            // A thing in a locker is reached through the locker's door.
            QuestTarget = next?.TargetObject ?? (_questTargetName.Length > 0 && _questTargetName != QuestHint.Anybody ? StoryAtlas.Instance.Find(_questTargetName) : null);
            if (QuestTarget is { Tag: AllStaticMemberVariable.Tag.RESPAWN } person && _near.TrueForAll(n => n.Thing != person)
                && Acts.IsNear(person.Transform.Position, player.Transform.Position, QuestPersonReachMetres))
            {
                _near.Add((Doors.All<Prompt>().First(static p => p.Key == AllStaticMemberVariable.Tag.RESPAWN), person));
            }
        }

        _sinceFound += seconds;
        float loyalty = _sinceFound < NewPromptSeconds ? NewPromptBonus : CurrentTargetBonus;
        (Prompt Prompt, SceneObject Thing)? best = null;
        float least = float.MaxValue;
        bool isAtGoal = QuestTarget is { IsDestroyed: false, Tag: AllStaticMemberVariable.Tag.RESPAWN }
            && Acts.IsNear(QuestTarget.Transform.Position, player.Transform.Position, QuestPersonReachMetres);
        foreach (var candidate in _near)
        {
            float cost = Cost(candidate.Prompt, candidate.Thing, player, view) - candidate.Prompt.CostBonus - (candidate.Thing == Found?.Thing ? loyalty : 0f)
                - (!IsQuestTarget(candidate.Thing) ? 0f
                    : candidate.Thing == QuestTarget && candidate.Thing.Tag == AllStaticMemberVariable.Tag.RESPAWN ? QuestPersonBonus
                    : QuestBonus)
                - (IsWaitingSeat(candidate.Thing) ? WaitingSeatBonus : 0f)
                + (candidate.Prompt.HasAction(candidate.Thing) ? 0f : RemarkPenalty)
                + (candidate.Thing.Get<Ride>() is { IsOwn: false } ? OthersRidePenalty : 0f)
                + (Engagements.Of(candidate.Thing).Find(Favours.Follows)?.With == player && !IsQuestTarget(candidate.Thing) ? FollowerPenalty : 0f);
            if (cost < least && (!isAtGoal || candidate.Prompt.HasAction(candidate.Thing))
                && candidate.Prompt.Label(reader, candidate.Thing).Length > 0 && IsReachable(player, candidate.Prompt, candidate.Thing))
            {
                (best, least) = (candidate, cost);
            }
        }

        if (best?.Thing != Found?.Thing)
        {
            // A prompt that was only visible for a moment wasn't read.
            _previous = _sinceFound > ReactionSeconds ? Found : null;
            _sinceFound = 0f;
        }

        Found = best;
    }

    public bool IsQuestTarget(SceneObject thing) =>
        _questTargetName == QuestHint.Anybody
            ? thing.Tag == AllStaticMemberVariable.Tag.RESPAWN && DialogueManager.Instance.IsStranger(thing)
            : thing.Name == _questTargetName || thing == QuestTarget;

    public static Vector3 MiddleOf(Prompt prompt, SceneObject thing) => thing.Transform.Position + (Vector3.UnitY * prompt.MiddleHeightMetres);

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
            float range = MathF.Max(prompt.RangeMetres, least);
            foreach (var thing in prompt.IsName ? world.FindAll(prompt.Key) : world.FindAllTagged(prompt.Key))
            {
                var way = thing.Transform.Position - at;
                way.Y -= Math.Clamp(way.Y, 0f, HandHeightMetres);
                if ((way.LengthSquared() < range * range || (way.LengthSquared() < (range + ExtraSeatReachMetres) * (range + ExtraSeatReachMetres) && IsWaitingSeat(thing))) && Person.CanBeMet(thing))
                {
                    near.Add((prompt, thing));
                }
            }
        }
    }

    private static bool IsWaitingSeat(SceneObject thing) => thing.Tag == AllStaticMemberVariable.Tag.SCHOOL_CHAIR && thing.GetAbove<Shuttles>() is { IsWaiting: true };

    /// <summary>The largest number excludes the thing.</summary>
    private float Cost(Prompt prompt, SceneObject thing, SceneObject player, Camera view)
    {
        if (thing.IsDestroyed || !thing.Active)
        {
            return float.MaxValue;
        }

        var way = (thing.Transform.Position - player.Transform.Position) with { Y = 0f };
        float distance = way.Length();
        if (distance < NearMetres && IsQuestTarget(thing))
        {
            return NearQuestTargetCost;
        }

        if (thing.Tag == AllStaticMemberVariable.Tag.RESPAWN && !IsQuestTarget(thing) && view.Object.Get<ClearView>()?.ShowsHeadOf(thing) == false)
        {
            return float.MaxValue;
        }

        // A small thing at the avatar's feet comes before the thing in view.
        if (distance < FeetMetres && (thing.Tag is AllStaticMemberVariable.Tag.KEY_ITEM or MissionManager.EggTag || thing.Template == QuestPapers.NoteTemplate))
        {
            return ThingAtFeetCost;
        }

        float beside = thing.Tag == AllStaticMemberVariable.Tag.RESPAWN ? PersonReachMetres : ThingReachMetres;
        bool isFaced = distance < NearMetres && Vector3.Dot(way, player.Transform.Forward) > distance * 0.8f;
        float touched = distance >= beside ? 0f : isFaced ? FacedBonus : thing.Tag == AllStaticMemberVariable.Tag.RESPAWN ? 0f : UnfacedBonus;
        var middle = MiddleOf(prompt, thing);
        var seen = view.ToView(middle, AspectRatio);
        float wide = prompt.HalfWidthMetres > 0f ? MathF.Abs(view.ToView(middle + (view.Transform.Right * prompt.HalfWidthMetres), AspectRatio).X - seen.X) : 0f;
        var aside = new Vector2(MathF.Max(0f, MathF.Abs(seen.X - 0.5f) - wide) * AspectRatio, seen.Y - 0.5f);
        bool isAhead = seen.Z > 0f && Vector3.Dot(way, view.Transform.Forward) > -0.2f;
        if (isAhead && distance < QuestPersonMetres && thing.Tag == AllStaticMemberVariable.Tag.RESPAWN && seen is { X: > 0f and < 1f, Y: > 0f and < 1f } && IsQuestTarget(thing))
        {
            return VisibleQuestPersonCost + (distance * 0.05f) - touched;
        }

        if (isAhead && MathF.Abs(aside.X) < MostOffsetShares.X && MathF.Abs(aside.Y) < MostOffsetShares.Y)
        {
            return new Vector2(aside.X, aside.Y * 0.4f).Length() + (distance * 0.05f) - touched;
        }

        // The player can talk to the quest's person without looking at them, if no other target is near.
        bool isCalled = distance < QuestPersonMetres && thing.Tag == AllStaticMemberVariable.Tag.RESPAWN && IsQuestTarget(thing);
        return isFaced ? 0.2f + (distance * 0.05f) - touched : distance < beside || isCalled ? 1f + distance : float.MaxValue;
    }

    public bool IsReachable(SceneObject player, Prompt prompt, SceneObject thing)
    {
        var (eyes, middle) = (player.Transform.Position + (Vector3.UnitY * 1.2f), MiddleOf(prompt, thing));

        // Things may stand in a wall, but people behind one are out of reach.
        return thing.Get<Person>() is null
            ? IsSeen(eyes, middle, 0.6f)
            : IsSeen(eyes, middle, 0.2f) || IsSeen(eyes + RiseOverPiano, middle + RiseOverPiano, 0.2f) || LeansPast(1f) || LeansPast(-1f);

        // People behind a trunk or a lamp post are in reach, too.
        bool LeansPast(float side)
        {
            var leaning = eyes + (Vector3.Normalize(Vector3.Cross(Vector3.UnitY, middle - eyes)) * side * LeanMetres);
            return IsFree(eyes, leaning, 0f) && IsSeen(leaning, middle, 0.2f);
        }

        bool IsSeen(Vector3 from, Vector3 to, float tolerated) => IsFree(from, to, tolerated, thing) && (!prompt.NeedsSameRoom || IsInTheRoom(from, to, thing));
    }

    private bool IsInTheRoom(Vector3 eyes, Vector3 middle, SceneObject thing) =>
        (IsFree(eyes, middle, 0f) || IsFree(eyes + RiseOverFurniture, (middle with { Y = eyes.Y }) + RiseOverFurniture, 0.1f))
        && !world.All<Door>().Any(d => d.Object != thing && d.BlocksView(eyes, middle with { Y = eyes.Y }, out _));

    /// <param name="tolerated">Metres before the end of the line within which an obstacle doesn't count.</param>
    /// <param name="thing">The thing at the end of the line. Its own parts don't count as obstacles.</param>
    private bool IsFree(Vector3 from, Vector3 to, float tolerated, SceneObject? thing = null)
    {
        float length = Vector3.Distance(from, to);
        return !world.Get<PhysicsWorld>().Raycast(from, to - from, out var hit, length, Solid)
            || hit.Distance > length - tolerated || (thing is not null && IsPartOf(thing, hit.Collider.Object));
    }

    private static bool IsPartOf(SceneObject thing, SceneObject? part)
    {
        for (; part is not null && part != thing; part = part.Parent)
        {
        }

        return part is not null;
    }
}
