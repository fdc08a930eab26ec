/*
 * Describes two swung toys, a feather and a rubber chicken, as plain entries in a list of carried
 * tools.
 */
using System.Numerics;
using Kobura.Game.Foundation;

namespace Kobura.Game.Combat;

/// <summary>Two small toys that hang at the belt.</summary>
internal static class SillyToys
{
    /// <summary>
    /// The toys hang on opposite legs, with X mirrored from 0.09 to -0.09, so both can be worn at
    /// once; in use, both go to the right hand.
    /// </summary>
    [Listed]
    private static readonly CarriedTool[] All =
    [
        new("KNIFE1", "Knife1", "Feather", ToolUse.Swing, new(
            "RightUpLeg", new(0.09f, -0.1f, 0f), new(180f, 0f, 0f)), new("RightHand", new(-0.07f, -0.03f, 0.01f), new(90f, 0f, 0f)))
        {
            Pause = 0.3f, Sound = "Whoosh1", Icon = "flower",
        },
        new("KNIFE2", "Knife2", "Rubber chicken", ToolUse.Swing, new(
            "LeftUpLeg", new(-0.09f, -0.1f, 0f), new(180f, 0f, 0f)), new("RightHand", new(-0.07f, -0.03f, 0.01f), new(90f, 0f, 0f)))
        {
            Pause = 0.4f, Sound = "toySqueak", Icon = "smile",
        },
    ];
}
