using Kobura.Game.Multiplayer;

namespace Kobura.Game.Minigames;

/// <summary>Somebody takes part in the party game that goes on, or is out of it. When all are out, the field is cleared.</summary>
[Deed("play game", Stays = true)]
public sealed record PlayGame(int Game, bool IsIn) : RoomDeed
{
    public override void Happen(Doer by)
    {
        if (by.World.First<GameField>()?.Round is { } round && round.Game.Number == Game)
        {
            round.Note(by.Player?.Number ?? 0, IsIn);
        }
    }
}
