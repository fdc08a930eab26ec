/*
 * Checks every 0.3 s whether the player has just stepped inside the radius, and then calls
 * Creeps.LetOutFew.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;

namespace Kobura.Game.Combat;

/// <summary>Releases creeps when the player comes to this place, unless some are already out.</summary>
public sealed class CreepTrap : Component
{
    private const float CheckSeconds = 0.3f;

    private float _secondsToCheck;
    /// <summary>
    /// Starts as true, so a player who is inside from the beginning has to leave and come back.
    /// </summary>
    private bool _wasInside = true;

    public float Radius { get; set; } = 3f;

    protected override void OnFrame(float seconds)
    {
        _secondsToCheck -= seconds;
        if (_secondsToCheck > 0f || Avatar.Own(World) is not { } player)
        {
            return;
        }

        _secondsToCheck = CheckSeconds;
        bool isInside = Vector3.Distance(player.Transform.Position, Transform.Position) < Radius;
        if (isInside && !_wasInside && World.Live<Creep>().Count == 0 && World.Get<Navigation>().IsReady)
        {
            Creeps.LetOutFew(World);
        }

        // Noted even if nothing was released, so a blocked entry isn't tried again until the next
        // one.
        _wasInside = isInside;
    }
}
