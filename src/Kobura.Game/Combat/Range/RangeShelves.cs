/*
 * Spawns today's scenario under its own object and counts how many targets of each group are left.
 * Each target that goes runs CountDown, which tells the RangeLog, shows the number left and, at
 * zero, reports the group as cleared.
 */
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Combat;

/// <summary>Fills the stalls of the paint range with today's targets.</summary>
public sealed class RangeShelves : Component
{
    private readonly Dictionary<RangeGroup, int> _left = [];

    public string Scenario { get; private set; } = "A";

    internal RangeChoice Choice { get; } = new();

    protected override void OnStart()
    {
        // Without a user, or with a letter that has no scenario, the range uses A.
        Scenario = AllStaticMemberVariable.basicUser?.SCENARIO is { } today && RangeGroup.ScenarioLetters.Contains(today) ? today : "A";
        // Must come before the search below, which can only count targets that exist.
        World.Spawn("ai_zombies/SHOOTING_MAP_SCENE_SCENARIO_" + Scenario, parent: Transform);
        foreach (var group in RangeGroup.Of(Scenario))
        {
            _left[group] = 0;
        }

        foreach (var target in Object.AllBelow<RangeTarget>())
        {
            // Targets without a group, such as the balloons beside the mice, are left out of the
            // count.
            if (target.Group is { } group)
            {
                _left[group]++;
                target.Gone += () => CountDown(group, target);
            }
        }
    }

    private void CountDown(RangeGroup group, RangeTarget target)
    {
        int left = --_left[group];
        var log = World.First<RangeLog>();
        log?.Break(group, target.Object);
        MotionTextManager.Instance.instentiateTextWithMotion2DupperCenterFast(
            $"\"{TargetNames.Of(group.Kind)}\": {left} left", group.IsMouse ? MotionTextManager.DoColor.DarkOrange : MotionTextManager.DoColor.Lila, SILENT_MODE: false, 20);
        if (left == 0)
        {
            log?.ReportCleared(Scenario, group);
        }
    }
}
