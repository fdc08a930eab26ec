/*
 * When it wakes, it reads the visited room's plan and sets up the activity around the arrival
 * point: a game field if the plan's title belongs to a party game, then the plan's things in a
 * row.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Stage;

namespace Kobura.Game.Minigames;

/// <summary>Sets up the room's activity at the place where players arrive.</summary>
[PartOf(Home.Room)]
public sealed class RoomPlayground : Component
{
    private const float ThingGapMetres = 3f;

    protected override void OnWake()
    {
        if (RoomVisit.Instance.Plan.Play is not { } play || World.Find("SPAWNING_POINT_PLAYER")?.Transform is not { } arrival)
        {
            return;
        }

        if (PartyGame.All.Any(g => g.RoomPurpose == play.Title))
        {
            // A field that is already in the world only learns the purpose, so no second one is
            // created here.
            if (World.First<GameField>() is { } fair)
            {
                fair.FairRoomPurpose = play.Title;
            }
            else
            {
                var field = World.Create("GameField");
                field.Transform.SetPositionAndRotation(arrival.Position, arrival.Rotation);
                field.Add(new GameField { RoomPurpose = play.Title, Lobby = (Vector3.Zero, 0f) });
            }

            World.Interface.Notice("The dice at the top start the game");
        }

        for (int i = 0; i < play.Things.Count; i++)
        {
            // The first three things stand at -3, 0 and 3 m across; further ones continue to the
            // same side.
            World.Spawn(play.Things[i], arrival.Point(new((i - 1) * ThingGapMetres, 0f, ThingGapMetres)), arrival.Rotation);
        }
    }
}
