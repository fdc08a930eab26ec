using Kobura.Game.Multiplayer;

namespace Kobura.Game.Poses;

/// <param name="Movement">The movement's identifier; empty to end it.</param>
/// <param name="Speed">The speed; 1 is usual, and negative values play backwards.</param>
[Deed("show movement", PauseSeconds = 0.3f)]
public sealed record ShowMovement(string Movement, float Speed) : RoomDeed
{
    private const float HighestSpeed = 3f;

    public override void Happen(Doer by)
    {
        if (float.IsFinite(Speed) && Speed != 0f)
        {
            by.Avatar?.Object.Get<DownloadedMovements>()?.Show(Movement, Math.Clamp(Speed, -HighestSpeed, HighestSpeed));
        }
    }
}
