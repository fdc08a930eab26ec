using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Player;
using Kobura.Game.Resources.Saves;

namespace Kobura.Game.Customization.People;

/// <summary>How far hair swings and whose, as the player has set it.</summary>
public static class HairSwing
{
    /// <summary>The setting for hair that swings as it is made to.</summary>
    public const int Usual = 10;

    // What the setting Usual stands for.
    private const float Damping = 0.12f;
    private const float Bend = 0.28f;
    private const float Elasticity = 0.06f;

    public static IReadOnlyList<string> Choices { get; } = ["On everybody", "Only on you", "On nobody"];

    public static int Chosen(JSONConfig.HairStyles settings) => settings.appliedDisabled ? 2 : settings.appliedYourAvatar ? 1 : 0;

    public static void Choose(JSONConfig.HairStyles settings, int choice) =>
        (settings.appliedYourAvatar, settings.appliedDisabled) = (choice == 1, choice == 2);

    /// <summary>1 for the usual swing, up to 2; less is stiffer.</summary>
    public static float Strength(JSONConfig.HairStyles settings) => Math.Clamp(2f - ((float)settings.stiffness / Usual), 0.1f, 2f);

    public static void SetStrength(JSONConfig.HairStyles settings, float strength) => settings.stiffness = (int)MathF.Round((2f - strength) * Usual);

    public static void Apply(SpringBone hair)
    {
        var settings = GameState.IsRunning ? SaveGame.Instance.newJSON.jsonConfig.hairStyles : new();
        float strength = Strength(settings);
        hair.SetParameters(Damping, stiffness: 1f - (Bend * strength), elasticity: Elasticity / strength);
        hair.Enabled = Chosen(settings) switch
        {
            0 => true,
            1 => !UIOptions.Exists || hair.Object.GetAbove<Avatar>() is { IsOwn: true },
            _ => false,
        };
    }
}
