/*
 * Lists the moves that can end a puppet and derives animations, toy and distance from each entry.
 * EndPuppet picks an entry by its position in All and has the puppet play PuppetMovement. Finales
 * places the avatar by ReachMetres, equips it with GiveToy and plays PlayerMovement, and both use
 * SecondsOf to know when to stop.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.People;

namespace Kobura.Game.Combat;

/// <summary>A joke with which players end a straw puppet.</summary>
/// <param name="Number">Number from 1. The movements of the player and the puppet have it in their names.</param>
/// <param name="Toy">Number of the required toy in <see cref="Toys"/>; 0 for bare hands.</param>
/// <param name="IsBehind">Whether the player stands behind the puppet.</param>
public sealed record FinishingMove(int Number, string Title, int Toy = 0, bool IsBehind = false, float ExtraReachMetres = 0f)
{
    private const float ToyTiltDegrees = 50f;

    /// <summary>
    /// The position is the toy number used in All, so new toys belong at the end. The first entry
    /// is never spawned, because GiveToy returns early for 0.
    /// </summary>
    private static readonly string[] Toys =
    [
        "", "ai_weapons/WEAPON_SWORD_ICE", "ai_weapons/WEAPON_SWORD_COLD", "ai_weapons/WEAPON_HAMMER",
        "jokes/feather", "jokes/ladle", "jokes/mop", "jokes/duster", "jokes/whisk",
    ];

    /// <summary>
    /// The numbers must run from 1 without gaps in this order, because EndPuppet takes All[Move -
    /// 1] while the animation names use Number.
    /// </summary>
    public static IReadOnlyList<FinishingMove> All { get; } =
    [
        new(1, "Three taps"), new(2, "Tickle attack", 4, ExtraReachMetres: 0.4f), new(3, "Poke and whirl", 5, ExtraReachMetres: 0.55f), new(4, "Hat trick"),
        new(5, "Jab and hat"), new(6, "Endless handshake"), new(7, "Poke and handshake"), new(8, "Giggles from behind", 4, IsBehind: true),
        new(9, "Boo!", 3, IsBehind: true), new(10, "Hat from the side", 1), new(11, "Who was that?", 3, IsBehind: true),
        new(12, "Slippery floor", 6), new(13, "Flying leap", 2, ExtraReachMetres: 0.3f), new(14, "Dust off", 7),
        new(15, "Belly tickle", 8, ExtraReachMetres: 0.4f), new(16, "Whirlwind", 2, ExtraReachMetres: 0.65f), new(17, "Dance turn"), new(18, "Pat storm"),
        new(19, "High five"), new(20, "Leapfrog"), new(21, "Wave goodbye"), new(22, "Penalty kick", ExtraReachMetres: 0.45f),
    ];

    /// <summary>
    /// Tickle attack has a toy and extra reach, 0.95 + 0.4 = 1.35 metres; Three taps has neither
    /// and gets 0.67.
    /// </summary>
    public float ReachMetres => (Toy > 0 ? 0.95f : 0.67f) + ExtraReachMetres;

    public string PlayerMovement => $"finale-{Number}";

    public string PuppetMovement => $"undone-{Number}";

    /// <summary>
    /// Gives null for bare hands or if there is no right hand bone. The caller has to destroy the
    /// toy.
    /// </summary>
    internal SceneObject? GiveToy(SceneObject to)
    {
        if (Toy == 0 || to.Get<Skeleton>()?["RightHand"] is not { } hand)
        {
            return null;
        }

        var toy = to.World.Spawn(Toys[Toy], parent: hand);
        toy.Transform.LocalPosition = new Vector3(0.07f, -0.03f, 0.01f);
        toy.Transform.LocalRotation = Angles.ToRotation(0f, ToyTiltDegrees, 0f) * Angles.ToRotation(90f, 0f, 0f);
        return toy;
    }

    public static float SecondsOf(string movement) => Movements.Get(movement)!.Length;
}
