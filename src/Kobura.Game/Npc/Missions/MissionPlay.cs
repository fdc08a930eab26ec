/*
 * Runs the chosen mission on the home map, from handing out the sword to the win or loss. OnShown
 * takes the mission, sets the clock and starts CreateCreeps; OnFrame then counts the StrawBody
 * objects, moves the deadline at each check and calls End once no creep is left or no check
 * remains. _mission is the switch for all this: while it is null, OnFrame does nothing. The
 * Timetable's PhaseOverride is held from OnShown until CalmDown clears it one phase after the end.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Things;

namespace Kobura.Game.Npc;

[PartOf(Home.Map)]
[Screen("mission")]
public sealed partial class MissionPlay : Screen
{
    private const float CreepSpreadMetres = 3f;

    private const float InstructionSeconds = 20f;

    private Mission? _mission;

    // Seconds until the next check for creeps.
    private float _left;
    private int _checksLeft;

    public override ScreenKind Kind => ScreenKind.Hud;

    public bool IsOn => _mission is not null;

    /// <summary>
    /// Null without a mission, without an own avatar or without creeps. Squared distances give the
    /// same order as distances.
    /// </summary>
    public StrawBody? NearestCreep =>
        _mission is not null && Avatar.Own(World)?.Object is { } player
            ? World.All<StrawBody>().MinBy(c => Vector3.DistanceSquared(c.Transform.Position, player.Transform.Position))
            : null;

    public Rect? CoveredArea => Root.Visible ? _card.Area : null;

    protected override void OnShown()
    {
        // A mission needs a timetable and is played only outside a multiplayer room.
        _mission = World.First<Timetable>() is not null && World.Room is null ? Missions.Instance.Chosen : null;
        Root.Visible = _mission is not null;
        if (_mission is { } mission)
        {
            (_left, _checksLeft) = (mission.SecondsToFirstCheck, mission.MostChecks);
            World.First<Timetable>()!.PhaseOverride = DayPhase.OFF;
            (_title.Text, _tells.Text) = (mission.Name, mission.Instructions);
            StartRoutine(CreateCreeps());
        }
    }

    protected override void OnFrame(float seconds)
    {
        // Creeps appear only after a wait in CreateCreeps. Until then their count is 0, which must
        // not pass for a win, so the clock stands still while it is at its starting values. Once
        // it has moved, 0 creeps means that all were caught.
        if (_mission is not { } mission || World.All<StrawBody>().Count() is var creeps && creeps == 0 && _left == mission.SecondsToFirstCheck && _checksLeft == mission.MostChecks)
        {
            return;
        }

        _left -= seconds;
        // The order of the conditions matters: a check is used up only when time has run out and
        // creeps remain. Mission 1 has 2 phases and 3 checks, so checks come after 2, 3 and 4
        // phases, and the third one loses.
        if (_left <= 0f && creeps > 0 && --_checksLeft > 0)
        {
            _left = Timetable.PhaseSeconds;
            World.First<Timetable>()!.PhaseOverride = DayPhase.MISSION_OVER;
            Interface.Notice("Some creeps are still loose. You have time until the next bell!", Roles.Failure);
        }

        // After a granted extension _left is positive again, so a value of 0 or less here means
        // that the last check failed. Catching the last creep in the very frame when time runs out
        // still wins.
        if (creeps == 0 || _left <= 0f)
        {
            End(mission, isWon: creeps == 0);
            return;
        }

        Root.Visible = Interface.Screen<MapHud>() is { IsWhole: true };
        // The instructions show for the first 20 seconds only, and not again after an extension.
        _tells.Visible = _checksLeft == mission.MostChecks && _left > mission.SecondsToFirstCheck - InstructionSeconds;
        _count.Text = $"Creeps left: {creeps}";
        // The cast comes before the division, so 125.9 seconds show as 2:05.
        _time.Text = $"{(int)_left / 60}:{(int)_left % 60:00}";
    }

    private IEnumerable<Wait> CreateCreeps()
    {
        // Free spots need the navigation, and the sword needs the player's avatar.
        yield return Wait.Until(() => World.Get<Navigation>().IsReady && Avatar.Own(World) is not null);
        HandOutSword(Avatar.Own(World)!.Object.Get<ToolBelt>()!);
        foreach (var corner in World.Find("Waypoints_Creep")!.Children)
        {
            var heart = corner.Transform.Position;
            var creep = World.Spawn("Creeps/ENEMEY_CREEPER", Acts.FreeSpot(World, heart, CreepSpreadMetres));
            // The agent moves as fast as the walk clip covers ground, so that the feet don't
            // slide.
            float pace = creep.Get<Animal>()!.Kind.Clip("walk").GroundVelocity.Z;
            creep.Add<CharacterBody>(static b => (b.Radius, b.Height, b.PassesPeople) = (0.25f, 0.75f, true));
            creep.Add<NavAgent>(a => (a.Speed, a.StoppingDistance) = (pace, 0.2f));
            creep.Add<StrawBody>();
            // The corner itself, not the random spot beside it, is the place that the creep prowls
            // around.
            creep.Add<Mind>(m => (m.Nature, m.Habits) = (Nature.Monster, new() { FavouritePlace = heart }));
        }
    }

    private void HandOutSword(ToolBelt belt)
    {
        // Must be the same tool that "loose/sword" puts into the belt, or Take asks for one that
        // wasn't picked up.
        var sword = CarriedTool.All[0];
        if (!belt.All.Contains(sword))
        {
            belt.PickUp(World.Spawn("loose/sword", belt.Transform.Position));
        }

        belt.Take(sword);
    }

    private static IEnumerable<Wait> CalmDown(Timetable table)
    {
        table.PhaseOverride = DayPhase.MISSION_OVER;
        yield return Wait.Seconds(Timetable.PhaseSeconds);
        table.PhaseOverride = null;
    }

    /// <summary>
    /// Clears _mission first, so OnFrame stops, and Chosen, so the mission doesn't begin again at
    /// the next visit.
    /// </summary>
    private void End(Mission mission, bool isWon)
    {
        (_mission, Root.Visible, Missions.Instance.Chosen) = (null, false, null);
        StartRoutine(CalmDown(World.First<Timetable>()!));
        // Copied to an array because destroying creeps changes the set being walked through. After
        // a win it is empty; after a loss the creeps vanish without FallApart's effects.
        foreach (var creep in World.All<StrawBody>().ToArray())
        {
            creep.Object.Destroy();
        }

        if (isWon)
        {
            AudioManagerArchive.Instance.playAudioSucess();
            Interface.Notice("You have won the mission. The school is safe!", Roles.Success);
            Missions.Win(mission);
        }
        else
        {
            AudioManagerArchive.Instance.playAudioFail();
            Interface.Notice("Time is up. The creeps giggle and are gone.", Roles.Failure);
        }
    }
}
