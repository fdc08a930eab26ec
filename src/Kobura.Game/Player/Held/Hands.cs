/*
 * Chooses among the avatar's parts that implement IInHands and hands the actions of the keys to
 * the one in front. Nothing is stored: each query walks the components again, so a part joins or
 * leaves just by changing its rank.
 */
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Player;

[PartOf(Home.Avatar)]
public sealed class Hands : AvatarPart
{
    [Listed]
    private static readonly KeyHints Hints = new(static avatar => avatar.Get<Hands>()?.ActiveThing is { Keys: { Count: > 0 } keys } ? keys : null);

    public IInHands? ActiveThing
    {
        get
        {
            IInHands? foremost = null;
            foreach (var part in Object.Components)
            {
                // Rank 0 never wins. The comparison is strict, so of two parts with rank 20 the
                // earlier component stays in front.
                if (part is IInHands { Rank: > 0 } it && it.Rank > (foremost?.Rank ?? 0))
                {
                    foremost = it;
                }
            }

            return foremost;
        }
    }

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

    public string? TextOf(string action)
    {
        foreach (var (key, text) in ActiveThing?.Keys ?? [])
        {
            if (key == action)
            {
                return text;
            }
        }

        return null;
    }

    [MenuAction("RIFLE", "V4")]
    public void Use() => ActiveThing?.Use();

    public void PutDown() => ActiveThing?.PutDown();

    /// <summary>
    /// Offers the thing to the parts in component order, whatever their rank, and stops at the
    /// first that accepts it.
    /// </summary>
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
