using Kobura.Engine;
using Kobura.Stage.Saves;

namespace Kobura.Stage.People;

/// <summary>Whose hair swings and how, as the player has set it.</summary>
public static class HairSwing
{
    // Part by which hair bends with the usual stiffness, and the usual value of that setting.
    private const float Bend = 0.28f, Usual = 10f;

    public static void Apply(SpringBone hair)
    {
        var settings = GameState.IsRunning ? SaveGame.Instance.newJSON.jsonConfig.hairStyles : new();
        hair.SetParameters(settings.damping / 100f, MathF.Max(0f, 1f - (Bend * MathF.Pow(2f, 1f - (settings.stiffness / Usual)))), settings.elasticiy / 100f);
        hair.UpdateRate = Math.Max(1, settings.updateRate);
        hair.Enabled = !settings.appliedDisabled && Doors.All<HairRule>().All(r => r.Swings(hair.Object, settings));
    }
}
