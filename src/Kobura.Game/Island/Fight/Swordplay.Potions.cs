/*
 * Lets the player drink potions on the island. Drink refuses what would be wasted, Ask sends the
 * request to the server, and Swallow plays the movement and gives the effect after a good reply.
 * _isAsking covers the wait for the server and IsDrinking the movement, so that one potion is
 * finished before the next begins.
 */
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.SmallAvatars;
using Kobura.Protocol.SmallAvatars;
using Kobura.Stage;
using Kobura.Stage.People;

namespace Kobura.Game.Island;

public sealed partial class Swordplay
{
    private const float DrinkSeconds = 1.2f;

    private const string LifePotion = "life";

    /// <summary>By <see cref="StockKind.PotionEffect"/>.</summary>
    private static readonly Dictionary<string, (Boost Kind, (string Role, int Take) Voice, string Works, string StillWorks)> BoostPotions = new()
    {
        ["strength"] = (Boost.Strength, ("praise", 2), "Triple strength for 60 seconds", "Triple strength still works"),
        ["critical"] = (Boost.Critical, ("joy", 3), "Only lucky hits for 180 seconds", "The lucky hits still work"),
        ["chests"] = (Boost.Chests, ("growthEnhancedment", 1), "Each monster leaves a chest for 60 seconds", "The sure chests still work"),
        ["safety"] = (Boost.Safety, ("laugh", 1), "No monster can hurt you for 60 seconds", "Monsters still can't hurt you"),
    };

    private bool _isAsking;

    /// <summary>In the order of the keys that drink them.</summary>
    public static IReadOnlyList<StockKind> Potions { get; } =
        [.. ((string[])[LifePotion, .. BoostPotions.Keys]).Select(static p => StockKind.All.First(k => k.PotionEffect == p))];

    /// <summary>Whether the player is drinking, or about to take up the sword again.</summary>
    public bool IsDrinking { get; private set; }

    /// <summary>
    /// The count comes from Figure, so it is as old as the last Refresh.
    /// </summary>
    public static int Left(StockKind potion) => (int)Figure.Number("vw_" + potion.Name);

    public void Drink(StockKind potion)
    {
        var life = Object.Get<Life>()!;
        if (!_isHere || IsDrinking || _isAsking || life.IsOut)
        {
            return;
        }

        // A full life or a running boost is refused before the server is asked. With 100 of 100
        // life, for example, no request for the life potion goes out.
        if (potion.PotionEffect == LifePotion && life.Left == life.Most)
        {
            FightSounds.Call("aha", 3);
            Tell("Your life is full");
        }
        else if (BoostPotions.TryGetValue(potion.PotionEffect, out var boost) && World.Get<Boosts>().IsOn(boost.Kind))
        {
            FightSounds.Call("hold", 2);
            Tell(boost.StillWorks);
        }
        else if (Left(potion) <= 0)
        {
            FightSounds.Call("feelDown");
            Tell("You have none of these left");
        }
        else
        {
            Ask(potion);
        }
    }

    private void Ask(StockKind potion)
    {
        _isAsking = true;
        WebApi.Ask(this, "healthRecover", [new("recovery", potion.RecoveryWord)], reply =>
        {
            _isAsking = false;
            // Left reads its numbers from Figure, so they are fetched again after each reply, even
            // a failed one.
            World.Get<Figure>().Refresh(this);
            if (reply.IsOk)
            {
                StartRoutine(Swallow(potion));
            }
            else
            {
                World.First<Invasion>()?.TellTrouble(reply);
            }
        });
    }

    private IEnumerable<Wait> Swallow(StockKind potion)
    {
        IsDrinking = true;
        FightSounds.Play("Potion_and_Alchemy_06");
        var animator = Object.Get<Animator>()!;
        animator.Play("drink", PersonController.ArmsLayer, 0.2f);
        // The effect begins with the movement, not after it. For the life potion TryGetValue finds
        // nothing and leaves boost at its default, which the choice of the voice below relies on.
        if (BoostPotions.TryGetValue(potion.PotionEffect, out var boost))
        {
            World.Get<Boosts>().Begin(boost.Kind);
            Tell(boost.Works);
        }
        else
        {
            // A player who fell over while the server answered gets up again.
            Object.Get<Life>()!.Refill();
            Object.Get<Dizziness>()!.GetUp();
            Tell("Your life is full again");
        }

        yield return Wait.Seconds(DrinkSeconds);
        animator.Play(PersonController.FreeArmsState, PersonController.ArmsLayer, 0.2f);

        // Waits until the sword is back in the hand, but for 1.2 s at most. Until then IsDrinking
        // keeps OnFrame from ending the fight because the player is unarmed. In all, IsDrinking
        // lasts up to about 2.4 s.
        double end = World.Time.Now + DrinkSeconds;
        yield return Wait.Until(() => IsArmed || World.Time.Now > end);
        IsDrinking = false;
        // No text in Works means that this was the life potion.
        var (role, take) = boost.Works is null ? ("praise", 1) : boost.Voice;
        FightSounds.Call(role, take);
    }
}
