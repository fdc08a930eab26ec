/*
 * Carries an avatar to another spot with a short vanishing act, and builds the menu list of spots
 * to choose from. A chosen journey goes through Choose, which closes the list, to GoTo, which runs
 * its routine inside an engagement with Reappear as the clean-up. The routine waits, moves the
 * avatar to free ground, may shift it for a photograph, and turns body and camera towards
 * something worth seeing. The goal is the Wayfinder's target; while the list is open, OnFrame
 * watches which place is nearest to it.
 */
using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer;
using Kobura.Game.Npc;
using Kobura.Game.Places.Story;
using Kobura.Game.Player;
using Kobura.Game.Rides;
using Kobura.Game.Story;
using Kobura.Game.Story.Photos;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Places;

[PartOf(Home.Avatar)]
public sealed class Teleport : AvatarPart
{
    internal static readonly Engagement Kind = new("vanishes", Bars.Travelling, Bars.Walking | Bars.Travelling | Bars.Posture);

    internal const string ListTitle = "Go to";

    private const string AnimationName = "ai/Teleport";

    private const float HalfVanishSeconds = 0.75f, DoorsDelaySeconds = 0.1f;

    private const float GroundSearchMetres = 60f, MostMetresToFacedGoal = 15f;

    private const float GoalGapMetres = 0.7f, GoldenAngleRadians = 2.4f;

    // A player who looks for a thing arrives this far from it, since finding it is part of the game.
    private const float SearchMetres = 10f;

    // The view turns aside, so that the avatar doesn't hide the goal. At DoubleAsideMetres from the goal, the angle is doubled.
    private const float AsideDegrees = 7f, DoubleAsideMetres = 3.5f;

    /// <summary>
    /// Bounds the path searches in NearestToGoal, which runs in each frame while the list is open.
    /// </summary>
    private const int MostComparedPlaces = 4;

    private const int MostTriedSides = 6;

    private static readonly Vector3 EyeOffset = new(0f, 1.2f, 0f);

    [Listed(Order = 3)]
    private static readonly PauseRow PauseMenuButton = new(static pause => new Button(ListTitle, () =>
    {
        pause.Close();
        ActionMenu.Instance.ShowList(ListTitle, Avatar.Own(pause.World)!.Object.Get<Teleport>()!.Rows);
    }, icon: "place")
    {
        Name = "go-to",
        Visible = !EditionHas.Mysteries && ActionMenu.Exists && Avatar.Own(pause.World)?.Object.Get<Teleport>() is not null
            && pause.World.All<Place>().Any() && pause.World.Get<HouseRules>().WhyNot(Customs.Shortcuts) is null,
    });

    private Routine? _vanishing;

    /// <summary>
    /// The place that the list was last built or renewed for. Rows sets it too, so that a fresh
    /// list isn't renewed at once.
    /// </summary>
    private SceneObject? _listedGoal;

    public void GoTo(Vector3 position, bool isForGoal = false)
    {
        if (Object.Get<Sitter>() is { IsSeatAway: true } sitter)
        {
            sitter.SetDown();
        }

        Engagements.Begin(Kind with { Begins = () => _vanishing = StartRoutine(Vanish()), Ends = Reappear });

        IEnumerable<Wait> Vanish()
        {
            AudioManagerArchive.Instance.PlayAt("gunHide", Transform.Position);
            Sparkle();
            Body.setAnimatorValueTo(AnimationName, true);
            yield return Wait.Seconds(HalfVanishSeconds);
            AudioManagerArchive.Instance.PlayAt("teleport", Transform.Position);
            yield return Wait.Seconds(HalfVanishSeconds);
            var place = Transform.Position = FreeGroundNear(position, isForGoal);
            if (SightNear(place, isForGoal) is { } sight)
            {
                // The search for a free view needs the doors of the room, which exist only while a player is there.
                yield return Wait.Seconds(DoorsDelaySeconds);
                Transform.Position = new Viewpoint(World).PicturePlaceFor(sight, place) ?? place;
            }

            // The order is the priority: the goal, then the landmark of the chosen place, then the
            // room. Each Try method turns the view itself when it returns true.
            if (IsOwn && World.First<FollowCamera>() is { } view && !TryFaceGoal(view, isForGoal) && !TryFaceSight(view, position))
            {
                view.TurnToRoom();
            }

            Sparkle();
            Engagements.End(Kind);
        }
    }

    protected override void OnFrame(float seconds)
    {
        if (IsOwn && ActionMenu.Exists && ActionMenu.Instance.Shows(ListTitle) && NearestToGoal(Places()) is var goal && goal != _listedGoal)
        {
            // A list that is renewed in each frame can't be clicked.
            _listedGoal = goal;
            ActionMenu.Instance.RenewList();
        }
    }

    /// <summary>The sight that the player comes to photograph; null if there is none.</summary>
    private Vector3? SightNear(Vector3 place, bool isForGoal) =>
        IsOwn && World.First<Wayfinder>()?.Target is { IsDestroyed: false } goal && IsSight(goal)
            && (isForGoal || ((goal.Transform.Position - place) with { Y = 0f }).Length() < PhotoFocus.TooCloseMetres)
            ? goal.Transform.Position : null;

    private static bool IsSight(SceneObject goal) => goal.Name.StartsWith(PhotoSpot.NamePrefix, StringComparison.Ordinal);

    /// <summary>
    /// Refuses a goal within 0.35 m on the ground, where the direction means little, and one beyond
    /// 15 m unless the player came for it. A goal place with a landmark is left to TryFaceSight
    /// unless the journey is for the goal.
    /// </summary>
    private bool TryFaceGoal(FollowCamera view, bool isForGoal)
    {
        if (World.First<Wayfinder>()?.Target is not { IsDestroyed: false } goal
            || (!isForGoal && goal.Get<Place>()?.Landmark is not null)
            || (goal.Transform.Position - Transform.Position) with { Y = 0f } is var way && (way.Length() < GoalGapMetres / 2f || (way.Length() > MostMetresToFacedGoal && !isForGoal)))
        {
            return false;
        }

        Face(view, goal.Transform.Position + (IsSight(goal) ? Vector3.Zero : EyeOffset));
        if (!IsSight(goal) && view.View == CameraView.Shoulder)
        {
            // The turn grows as the goal gets nearer: at 7 m it is 7 × 1.5 = 10.5 degrees, at 0.7
            // m it is 7 × 6 = 42.
            view.Turn(-AsideDegrees * (1f + (DoubleAsideMetres / way.Length())));
        }

        return true;
    }

    private bool TryFaceSight(FollowCamera view, Vector3 place)
    {
        // Compares exactly, so it needs the position as the list row copied it from the place, not
        // the ground where the avatar landed.
        if (World.All<Place>().FirstOrDefault(p => p.Transform.Position == place)?.Landmark is not { } sight)
        {
            return false;
        }

        Face(view, sight);
        return true;
    }

    private void Face(FollowCamera view, Vector3 it)
    {
        Transform.Rotation = Angles.Look((it - Transform.Position) with { Y = 0f });
        view.LookAt(it);
    }

    [MenuRows("UTIL_LVL7", "V1", Custom = Customs.Shortcuts)]
    private IReadOnlyList<ActionRow> Rows()
    {
        var places = Places().OrderBy(static p => TranslationManager.Instance.Translate(p.Name), StringComparer.CurrentCulture).ToArray();
        _listedGoal = NearestToGoal(places);

        // The goal's place appears twice, once as the goal and once under its own name. The night
        // row only shows a notice and moves nobody.
        return
        [
            new("Middle of the map", () => Choose(Vector3.Zero), "home"),
            .. ToPlayers(),
            .. places.Where(p => p.Object == _listedGoal).Select(p => new ActionRow("Your goal", () => Choose(GoalArrival(p.Object.Transform.Position), true), QuestHint.Flag, p.Name)),
            .. NightRows(),
            .. places.Select(p => new ActionRow(p.Name, () => Choose(p.Object.Transform.Position), "place")),
        ];
    }

    private ActionRow[] NightRows() => World.Interface.Screen<QuestHud>()?.NightNotice is { } night
        ? [new("Your goal", () => World.Interface.Notice(night.Why), QuestHint.Flag, night.Until)]
        : [];

    /// <summary>
    /// Checks the house rules itself, since it can be called without Rows. The position is read on
    /// the click, not when the list is built; if the other avatar is destroyed by then, the own
    /// position is used.
    /// </summary>
    public IReadOnlyList<ActionRow> ToPlayers() => World.Get<HouseRules>().WhyNot(Customs.Shortcuts) is not null ? [] :
    [
        .. World.All<Avatar>().Where(a => !a.IsOwn && !Disguise.IsInvisible(a.Object))
            .OrderBy(static a => a.Name, StringComparer.CurrentCulture)
            .Select(a => new ActionRow(a.Name, () => Choose(a.IsDestroyed ? Transform.Position : a.Transform.Position), "person", DistanceText(a)) { Verbatim = true }),
    ];

    /// <summary>
    /// Finds where a journey to the goal ends: at the place for a photo sight or without a known
    /// arrival, right at the arrival for people, story doors and goals without a path, and
    /// otherwise SearchMetres back along the path.
    /// </summary>
    private Vector3 GoalArrival(Vector3 place)
    {
        if (World.First<Wayfinder>() is not { Target: { IsDestroyed: false } goal, Arrival: { } end } || IsSight(goal))
        {
            return place;
        }

        List<NavCorner> way = [];
        if (goal.Get<Person>() is not null || goal.Get<StoryDoor>() is not null
            || World.Get<Navigation>().FindPath(place, end, way) is not (NavPathState.Complete or NavPathState.Partial))
        {
            return end;
        }

        // The path stops short of a thing among flowers or on a table.
        way.Add(new(end));

        // Walks the path backwards. With a last part of 4 m and one of 12 m before it, 6 m remain
        // after the first step, so the result lies 6 / 12 = half of the way along the second. A
        // path of 10 m or less runs out and gives the place.
        float rest = SearchMetres;
        for (int i = way.Count - 1; i >= 0; i--)
        {
            var before = i > 0 ? way[i - 1].Position : place;
            float part = Vector3.Distance(before, way[i].Position);
            if (part > rest)
            {
                return Vector3.Lerp(way[i].Position, before, rest / part);
            }

            rest -= part;
        }

        return place;
    }

    private string DistanceText(Avatar other) => string.Create(CultureInfo.CurrentCulture, $"{Vector3.Distance(other.Transform.Position, Transform.Position):0} m");

    private IEnumerable<(string Name, SceneObject Object)> Places() => World.All<Place>().Select(static p => (PlaceNames.ReadableName(p.Object.Name), p.Object))
        .Concat(World.All<Stable>().Select(static s => ("Stable", s.Object)));

    private SceneObject? NearestToGoal(IEnumerable<(string Name, SceneObject Object)> places)
    {
        if (World.First<Wayfinder>()?.Target is not { } target)
        {
            return null;
        }

        var goal = target.Transform.Position;
        // Straight distance picks the candidates cheaply. A place 10 m away on the same floor
        // comes before one 3 m overhead, which counts as 12.
        SceneObject[] near = [.. places.Select(static p => p.Object).OrderBy(p => Far(p.Transform.Position - goal)).Take(MostComparedPlaces)];
        float?[] walks = [.. near.Select(p => Walk(p.Transform.Position))];
        // Walking lengths decide only if each candidate has a complete path; otherwise the
        // straight order stands, since a missing length can't be compared.
        return Array.TrueForAll(walks, static w => w is not null) ? near.Zip(walks).MinBy(static p => p.Second).First : near.FirstOrDefault();

        float? Walk(Vector3 from)
        {
            List<NavCorner> way = [];
            return World.Get<Navigation>().FindPath(from, goal, way) == NavPathState.Complete ? Wayfinder.Length(from, way) : null;
        }

        // Height counts four times, since the way to other floors leads over stairs.
        static float Far(Vector3 way) => (way * new Vector3(1f, 4f, 1f)).Length();
    }

    private void Choose(Vector3 position, bool isForGoal = false)
    {
        ActionMenu.Instance.CloseList();
        GoTo(position, isForGoal);
    }

    /// <summary>
    /// Starts at the position itself where the world has no room, but on a ring of 0.7 m around it
    /// in a room or for a goal. The player number chooses the first side, so that players who
    /// arrive together spread out.
    /// </summary>
    private Vector3 FreeGroundNear(Vector3 position, bool isForGoal)
    {
        int side = Object.Get<Avatar>()?.PlayerNumber ?? 0;
        var beside = World.Room is null && !isForGoal ? position : Beside(side);
        // Tries up to five more sides; the last one is taken even if it's occupied or its view is
        // blocked.
        for (int i = 1; i < MostTriedSides && (IsTaken(beside) || (isForGoal && !SightLine.IsFree(World, beside + EyeOffset, position + EyeOffset))); i++)
        {
            beside = Beside(side + i);
        }

        Vector3 Beside(int side)
        {
            var (sin, cos) = MathF.SinCos(side * GoldenAngleRadians);
            return position + (new Vector3(sin, 0f, cos) * GoalGapMetres);
        }

        var ways = World.Get<Navigation>();
        // Widens the search step by step: 1 m around the side, 2 m and then 60 m around the
        // position, the spawning point, and at last where the avatar already is.
        return ways.NearestPoint(beside, out var ground, 1f) || ways.NearestPoint(position, out ground, 2f) ? ground
            : ways.NearestPoint(position, out ground, GroundSearchMetres) ? ground
            : World.Find("SPAWNING_POINT_PLAYER")?.Transform.Position ?? Transform.Position;
    }

    /// <summary>
    /// The limit of 0.56 m is below the ring's 0.7 m, so a person who stands on the goal itself
    /// doesn't block the sides around it.
    /// </summary>
    private bool IsTaken(Vector3 spot) =>
        World.All<ThirdPersonCharacter>().Any(p => p.Object != Object && Vector3.Distance(p.Transform.Position, spot) < GoalGapMetres * 0.8f);

    /// <summary>
    /// Stops the routine too, so that it can't move the avatar after something else has ended the
    /// engagement.
    /// </summary>
    private void Reappear()
    {
        _vanishing?.Stop();
        Body.setAnimatorValueTo(AnimationName, false);
    }

    private void Sparkle() =>
        ResourceContainer.Instance.Make("AISplatterItem", "getStarSplatter", Transform.Position + (Transform.Up * 0.8f));
}
