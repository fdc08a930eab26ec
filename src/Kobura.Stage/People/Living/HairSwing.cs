/*
 * Turns the player's hair settings, or the defaults while no game runs, into the parameters of a
 * spring bone; a single HairRule that disagrees stops the swing.
 */
using Kobura.Engine;
using Kobura.Stage.Saves;

namespace Kobura.Stage.People;

public static class HairSwing
{
    private const float UsualBendShare = 0.28f, UsualStiffness = 10f;

    public static void Apply(SpringBone hair)
    {
        var settings = GameState.IsRunning ? SaveGame.Instance.newJSON.jsonConfig.hairStyles : new();
        // Every 10 points of stiffness halve the bend: 0 gives 0.44, 10 gives 0.72, 20 gives 0.86.
        hair.SetParameters(settings.damping / 100f, MathF.Max(0f, 1f - (UsualBendShare * MathF.Pow(2f, 1f - (settings.stiffness / UsualStiffness)))), settings.elasticiy / 100f);
        hair.StepsPerSecond = Math.Max(1, settings.updateRate);
        hair.Enabled = !settings.appliedDisabled && Doors.All<HairRule>().All(r => r.Swings(hair.Object, settings));
    }
}
