using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Player;

/// <summary>What an avatar does with the thing in its hands.</summary>
[PartOf(Home.Avatar)]
public sealed class Hands : AvatarPart
{
    [Listed]
    private static readonly KeyHints Hints = new(static avatar => avatar.Get<Hands>()?.Now is { Keys: { Count: > 0 } keys } ? keys : null);

    /// <summary>What they are busy with; null if they are free.</summary>
    public IInHands? Now
    {
        get
        {
            IInHands? foremost = null;
            foreach (var part in Object.Components)
            {
                if (part is IInHands { Rank: > 0 } it && it.Rank > (foremost?.Rank ?? 0))
                {
                    foremost = it;
                }
            }

            return foremost;
        }
    }

    /// <summary>Something is ahead for which they are meant, and which the avatar's own head mustn't hide.</summary>
    public bool LookAhead
    {
        get
        {
            foreach (var part in Object.Components)
            {
                if (part is IInHands { LooksAhead: true })
                {
                    return true;
                }
            }

            return false;
        }
    }

    /// <summary>What an action does with it now, in the player's words; null if it has no words of its own for that.</summary>
    public string? TextOf(string action)
    {
        foreach (var (key, text) in Now?.Keys ?? [])
        {
            if (key == action)
            {
                return text;
            }
        }

        return null;
    }

    /// <summary>What a click into the map does.</summary>
    [MenuAction("RIFLE", "V4")]
    public void Use() => Now?.Use();

    /// <summary>Frees the hands: what they hold goes to the ground, a tool back onto the back.</summary>
    public void PutDown() => Now?.PutDown();

    /// <summary>Shows a thing that this avatar has in its own game.</summary>
    internal void Receive(SceneObject thing)
    {
        foreach (var part in Object.Components)
        {
            if (part is IInHands it && it.Receive(thing))
            {
                return;
            }
        }
    }
}
