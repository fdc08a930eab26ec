/*
 * Moves the avatar to a chosen place of the map with a short vanishing act. The list joins tagged
 * spots, numbered from 1, with named places, and of equal names only the first stays. Choosing one
 * calls OnClick_TeleportTo, whose routine does the move and is kept in _teleport so that a new
 * choice can replace it.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Places;
using Kobura.Game.Resources.Registry;

namespace Kobura.Game.Player;

/// <summary>Being somewhere else in a moment.</summary>
public sealed partial class ActionMenu
{
    /// <summary>
    /// Waited twice, so the avatar moves 1.5 seconds after the first stars.
    /// </summary>
    private const float HalfWay = 0.75f;
    private Routine? _teleport;

    /// <summary>Opens or closes the list of places to go to.</summary>
    public void doTeleport() => ToggleList("Go to", () =>
    [
        .. World.FindAllTagged(AllStaticMemberVariable.Tag.TELEPORT_SPOT).Select(static (spot, i) => (Name: $"Teleport Spot {i + 1}", Spot: spot))
            .Concat(World.All<Place>().Select(static p => (Name: PlaceNames.Read(p.Object.Name), Spot: p.Object)))
            .DistinctBy(static p => p.Name)
            .OrderBy(static p => p.Name, StringComparer.CurrentCulture)
            .Select(p => new ActionRow(p.Name, () => OnClick_TeleportTo(p.Spot.Transform.Position), "place")),
    ]);

    /// <summary>Lets the avatar vanish in stars and be at a place of the map; of two that are wanted the later one counts.</summary>
    public void OnClick_TeleportTo(Vector3 position)
    {
        if (AllStaticMemberVariable.SPELL_CASTED2() || AllStaticMemberVariable.amIridingHorse() || UIOptions.Instance.thirdPersonCharacter is not { } body)
        {
            return;
        }

        CloseList();
        AudioManagerArchive.Instance.Play("gunHide");
        // Without this an earlier routine would go on and move the avatar a second time.
        _teleport?.Stop();
        _teleport = StartRoutine(Vanish());

        IEnumerable<Wait> Vanish()
        {
            if (body.Object.Get<Sitter>() is { IsSeated: true } sitter)
            {
                sitter.StandUp();
                // Standing up may take several frames, and the vanishing must not start before it
                // is done.
                yield return Wait.Until(() => !sitter.IsSeated);
            }

            Sparkle(body);
            body.setAnimatorValueTo("ai/Teleport", true);
            yield return Wait.Seconds(HalfWay);
            AudioManagerArchive.Instance.Play("teleport");
            yield return Wait.Seconds(HalfWay);
            body.setAnimatorValueTo("ai/Teleport", false);
            // Prefers a point that navigation finds near the target, and takes the exact position
            // if there is none.
            body.Transform.Position = World.Get<Navigation>().NearestPoint(position, out var ground, 2f) ? ground : position;
            Sparkle(body);
        }
    }

    /// <summary>
    /// Reads the body's position at the call, so the stars show at the old place before the move
    /// and at the new one after it.
    /// </summary>
    private static void Sparkle(ThirdPersonCharacter body) =>
        ResourceContainer.Instance.Make("AISplatterItem", "getStarSplatter", body.Transform.Position + (body.Transform.Up * 0.8f));
}
