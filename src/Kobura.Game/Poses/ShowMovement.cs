using Kobura.Game.Multiplayer;

namespace Kobura.Game.Poses;

/// <summary>Somebody shows a movement that the server has.</summary>
/// <param name="Movement">Its identifier; empty to end it.</param>
/// <param name="Speed">1 is as it was made, below 0 backwards.</param>
[Deed("show movement", Every = 0.3f)]
public sealed record ShowMovement(string Movement, float Speed) : RoomDeed
{
    private const float Fastest = 3f;

    public override void Happen(Doer by)
    {
        if (float.IsFinite(Speed) && Speed != 0f)
        {
            by.Avatar?.Object.Get<DownloadedMovements>()?.Show(Movement, Math.Clamp(Speed, -Fastest, Fastest));
        }
    }
}
