using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Player;

namespace Kobura.Game.Combat;

/// <summary>Foam, water, paint or magic that met somebody.</summary>
/// <param name="Strength">Points of life that it takes.</param>
/// <param name="By">Who did it; null for a trap or the like.</param>
public readonly record struct Hit(int Strength, SceneObject? By = null)
{
    /// <summary>What keeps it off, besides what keeps off everything.</summary>
    public Immune Against { get; init; }

    /// <summary>Metres a second that it gives to whom it meets.</summary>
    public Vector3 Push { get; init; }

    /// <summary>A player's foam or paint met somebody, who laughs. Of players it takes life only in the arena: nobody else wants to fight.</summary>
    public void Tickle(ThirdPersonCharacter whom)
    {
        whom.Laugh();
        if (whom.Object.Get<Avatar>() is null)
        {
            whom.Object.GetOrAdd<Life>().Take(this);
        }
        else if (ArenaPlayer.AreBothIn(By, whom.Object) && !Prank.IsUnwelcome(By) && whom.Object.Get<Life>()!.Take(this with { Strength = 1 }))
        {
            whom.World.Interface.Notice($"\"{By!.Get<Avatar>()!.Name}\" has hit you");
        }
    }
}
