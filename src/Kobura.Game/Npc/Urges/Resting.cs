/*
 * Lets students and teachers sit for 15 to 45 seconds, on the free seat of their post or else on
 * one near their favourite place.
 */
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Stage;

namespace Kobura.Game.Npc;

internal static class Resting
{
    private const float SeatSearchMetres = 6f;

    [Listed]
    private static readonly Urge Rest = new(Nature.Student | Nature.Teacher, Strength, Follow);

    /// <summary>
    /// Whoever is already seated gets 2, so that Follow runs and makes them stand up again.
    /// </summary>
    private static float Strength(Mind mind) =>
        mind.Object.Get<Sitter>()?.IsSeated == true ? 2f
        : mind.World.Random.Next(3) == 0 && mind.FreeSeat(mind.Habits.FavouritePlace, SeatSearchMetres) is not null ? 0.6f
        : 0f;

    private static IEnumerable<Wait> Follow(Mind mind)
    {
        var sitter = mind.Object.Get<Sitter>()!;
        if (!sitter.IsSeated && (mind.PostSeat() is { IsFree: true } own ? own : mind.FreeSeat(mind.Habits.FavouritePlace, SeatSearchMetres)) is { } seat)
        {
            yield return Wait.Run(mind.SitDownOn(seat));
        }

        // Sitting down may have failed, so the need is satisfied only for those really seated.
        if (sitter.IsSeated)
        {
            mind.Object.Get<Needs>()?.Satisfy(Need.TIRED);
            yield return Wait.Run(mind.StandUpAfter(15f + (mind.World.Random.NextSingle() * 30f)));
        }
    }
}
