/*
 * Look is meant to be called again and again with the seconds since the last call. It gathers the
 * candidates at intervals, but weighs them on each call: ViewCost rates the place in the view,
 * ExtraCost adds bonuses and penalties, and the cheapest one with a label and a free way becomes
 * Found. The last Found feeds back into the costs, which keeps the choice steady. TargetOfPress
 * reads the same state to decide what a key press meant. Gather keeps no state of its own, so
 * Nearby uses it with its own list.
 */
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
/// Finds the target of the key "Use": the thing with the lowest cost. The cost is about the distance from the middle of the view, as a share of the
/// view's height. The bonuses and penalties below have the same unit.
/// </summary>
internal sealed class PromptSearch
{
    private const float SearchSeconds = 0.15f;

    private const float ThingBesideMetres = 0.9f, PersonBesideMetres = 1.8f, QuestPersonReachMetres = 6f;

    private const float NearMetres = 2f;

    // Prevents flickering.
    private const float CurrentTargetBonus = 0.05f;

    // Players need time to read a new prompt and press the key.
    private const float NewPromptSeconds = 1.5f, NewPromptBonus = 0.35f;

    /// <summary>
    /// Used in two ways: a press this soon after a change still goes to the previous prompt, and a
    /// prompt must have been there longer than this to become the previous one.
    /// </summary>
    private const float ReactionSeconds = 0.6f;

    private const float FacedBonus = 0.4f, UnfacedBonus = 0.2f;

    private const float QuestBonus = 0.4f, QuestPersonBonus = 1.2f, NearQuestTargetCost = -3f;

    private const float QuestPersonPriorityMetres = 3.5f, VisibleQuestPersonCost = -0.3f;

    private const float FeetMetres = 1.2f, ThingAtFeetCost = -1f;

    // Followers are always near.
    private const float FollowerPenalty = 0.7f;

    // Another player's ride may stand in front of a stable or a seat.
    private const float OthersRidePenalty = 0.7f;

    private const float HandHeightMetres = 1.2f;

    private const float WaitingSeatBonus = 1f, ExtraSeatReachMetres = 1.2f;

    /// <summary>
    /// Added to prompts without an action, so that they rarely win against one that does something.
    /// </summary>
    private const float RemarkPenalty = 3f;

    private const float AspectRatio = 16f / 9f;

    /// <summary>
    /// Both are shares of the view's height, as the sideways offset is multiplied by the aspect
    /// ratio first. Sideways, 0.34 is about 0.19 of the width.
    /// </summary>
    private static readonly Vector2 MostOffsetShares = new(0.34f, 0.5f);

    /// <summary>
    /// May be up to one search interval old, so things in it can be destroyed or inactive by now;
    /// Look checks this before it uses them.
    /// </summary>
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
            // Must follow Gather, which clears the list that this may add the quest's person to.
            FindQuestTarget(player);
        }

        _sinceFound += seconds;
        (Prompt Prompt, SceneObject Thing)? best = null;
        float least = float.MaxValue;
        bool isAtGoal = IsQuestPersonNear(player);
        foreach (var (prompt, thing) in _near)
        {
            // The order matters: the label and the raycasts come last, so they run only for a
            // candidate that would take the lead. A null from ViewCost makes the whole sum null,
            // which fails the pattern and drops the candidate. On equal costs, the one gathered
            // first stays.
            if (thing is { IsDestroyed: false, Active: true } && (!isAtGoal || prompt.HasAction(thing))
                && ViewCost(prompt, thing, player, view) + ExtraCost(prompt, thing, player) is { } cost && cost < least
                && prompt.Label(reader, thing).Length > 0 && PromptReach.IsReachable(player, prompt, thing))
            {
                (best, least) = ((prompt, thing), cost);
            }
        }

        // Only the thing is compared, so another prompt on the same thing doesn't restart the
        // time.
        if (best?.Thing != Found?.Thing)
        {
            // A prompt that was only visible for a moment wasn't read.
            _previous = _sinceFound > ReactionSeconds ? Found : null;
            _sinceFound = 0f;
        }

        // Set last, because ExtraCost and the comparison above need the old value.
        Found = best;
    }

    public bool IsQuestTarget(SceneObject thing) =>
        _questTargetName == QuestHint.Anybody
            ? IsPerson(thing) && DialogueManager.Instance.IsStranger(thing)
            : thing.Name == _questTargetName || thing == QuestTarget;

    public static void Gather(SceneObject player, List<(Prompt Prompt, SceneObject Thing)> near, float least = 0f)
    {
        var (world, at) = (player.World, player.Transform.Position);
        // A rider sits higher than somebody on foot, so the height of the carrier is used;
        // otherwise things on the ground would seem farther away.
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
                // Height within reach of the hands is free: a thing 1 m up counts as level, one 2
                // m up as 0.8 m up. Things below the player keep their full difference.
                way.Y -= Math.Clamp(way.Y, 0f, HandHeightMetres);
                float metres = way.Length();
                if ((metres < range || (metres < range + ExtraSeatReachMetres && IsWaitingSeat(thing))) && Person.CanBeMet(thing))
                {
                    near.Add((prompt, thing));
                }
            }
        }
    }

    private static bool IsWaitingSeat(SceneObject thing) => thing.Tag == AllStaticMemberVariable.Tag.SCHOOL_CHAIR && thing.GetAbove<Shuttles>() is { IsWaiting: true };

    private static bool IsPerson(SceneObject thing) => thing.Tag == AllStaticMemberVariable.Tag.RESPAWN;

    private void FindQuestTarget(SceneObject player)
    {
        var next = QuestManager.Instance.NextStep;
        _questTargetName = next?.Target ?? "";

        // For a thing in a locker, this is the locker's door.
        QuestTarget = next?.TargetObject ?? (_questTargetName is "" or QuestHint.Anybody ? null : StoryAtlas.Instance.Find(_questTargetName));
        // Gather takes students only within the range of their prompts, such as 3.5 m, but the
        // quest's person counts up to 6 m. If missing, they are added here with each prompt for
        // students.
        if (IsQuestPersonNear(player) && _near.TrueForAll(n => n.Thing != QuestTarget))
        {
            _near.AddRange(Doors.All<Prompt>().Where(static p => p.Key == AllStaticMemberVariable.Tag.RESPAWN).Select(p => (p, QuestTarget!)));
        }
    }

    private bool IsQuestPersonNear(SceneObject player) => QuestTarget is { IsDestroyed: false } target && IsPerson(target)
        && Acts.IsNear(target.Transform.Position, player.Transform.Position, QuestPersonReachMetres);

    /// <summary>The cost of the thing's place in the view; null excludes the thing.</summary>
    private float? ViewCost(Prompt prompt, SceneObject thing, SceneObject player, Camera view)
    {
        var way = (thing.Transform.Position - player.Transform.Position) with { Y = 0f };
        float distance = way.Length();
        bool isPerson = IsPerson(thing), isQuestTarget = IsQuestTarget(thing);
        // Returned before any look at the view, so a quest target this near counts even behind the
        // player.
        if (isQuestTarget && distance < NearMetres)
        {
            return NearQuestTargetCost;
        }

        // Without a ClearView the comparison is with null, and nobody is excluded.
        if (isPerson && !isQuestTarget && view.Object.Get<ClearView>()?.ShowsHeadOf(thing) == false)
        {
            return null;
        }

        if (distance < FeetMetres && (thing.Tag is AllStaticMemberVariable.Tag.KEY_ITEM or MissionManager.EggTag || thing.Template == QuestPapers.NoteTemplate))
        {
            return ThingAtFeetCost;
        }

        bool isBeside = distance < (isPerson ? PersonBesideMetres : ThingBesideMetres);
        // The product is the distance times the cosine of the angle, so faced means within about
        // 37 degrees of the player's own direction, not the camera's.
        bool isFaced = distance < NearMetres && Vector3.Dot(way, player.Transform.Forward) > distance * 0.8f;
        // A faced thing at 0.5 m gives 0.025 - 0.4 = -0.375, an unfaced one -0.175. Unfaced people
        // get no bonus.
        float nearCost = (distance * 0.05f) - (!isBeside ? 0f : isFaced ? FacedBonus : isPerson ? 0f : UnfacedBonus);

        // The player can talk to the quest's person without looking at them, if no other target is near.
        bool isQuestPerson = isPerson && isQuestTarget && distance < QuestPersonPriorityMetres;
        var middle = prompt.MiddleOf(thing);
        var seen = view.ToView(middle, AspectRatio);
        if (seen.Z > 0f && Vector3.Dot(way, view.Transform.Forward) > -0.2f)
        {
            if (isQuestPerson && seen is { X: > 0f and < 1f, Y: > 0f and < 1f })
            {
                return VisibleQuestPersonCost + nearCost;
            }

            // Projects a point at the side of the thing to get its half width in the view. Within
            // that width the sideways offset is 0, so a wide thing needn't be aimed at in its
            // middle.
            float halfWidth = MathF.Abs(view.ToView(middle + (view.Transform.Right * prompt.HalfWidthMetres), AspectRatio).X - seen.X);
            var aside = new Vector2(MathF.Max(0f, MathF.Abs(seen.X - 0.5f) - halfWidth) * AspectRatio, MathF.Abs(seen.Y - 0.5f));
            if (aside.X < MostOffsetShares.X && aside.Y < MostOffsetShares.Y)
            {
                // Height counts less than the side: offsets of 0.1 sideways and 0.25 up give a
                // length of about 0.14.
                return new Vector2(aside.X, aside.Y * 0.4f).Length() + nearCost;
            }
        }

        // Reached by targets outside the allowed part of the view. Faced ones stay cheap, those
        // beside the player or the near quest person cost over 1, and the rest are excluded.
        return isFaced ? 0.2f + nearCost : isBeside || isQuestPerson ? 1f + distance : null;
    }

    /// <summary>
    /// A new target holds on with 0.35 for its first 1.5 s, then with 0.05. A follower who is also
    /// the quest's target gets the bonus and no penalty, since only one branch applies.
    /// </summary>
    private float ExtraCost(Prompt prompt, SceneObject thing, SceneObject player) =>
        (prompt.HasAction(thing) ? 0f : RemarkPenalty) - prompt.CostBonus
        - (thing != Found?.Thing ? 0f : _sinceFound < NewPromptSeconds ? NewPromptBonus : CurrentTargetBonus)
        - (IsWaitingSeat(thing) ? WaitingSeatBonus : 0f)
        + (thing.Get<Ride>() is { IsOwn: false } ? OthersRidePenalty : 0f)
        + (IsQuestTarget(thing) ? (thing == QuestTarget && IsPerson(thing) ? -QuestPersonBonus : -QuestBonus)
            : Engagements.Of(thing).Find(Favours.Follows)?.With == player ? FollowerPenalty
            : 0f);
}
