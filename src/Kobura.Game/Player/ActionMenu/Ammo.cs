using Kobura.Game.Foundation;

namespace Kobura.Game.Player;

/// <summary>The special paint that the player has for the blaster, and the kind that is loaded.</summary>
[GameStateHolder]
public static class Ammo
{
    /// <summary>Shots left of each kind.</summary>
    public static int ammoPower, ammoPowerFire, ammoPowerShock;

    /// <summary>0 for plain paint, otherwise the kind's number and one more.</summary>
    public static int AMMO_CURRENT;

    static Ammo() => GameState.SetStartValues(typeof(Ammo));

    /// <summary>The order is that of saved and sent numbers.</summary>
    public enum AmmoType
    {
        POWER,
        FIRE,
        SHOCK,
        COLD,
    }

    public static int Left(AmmoType kind) => kind switch
    {
        AmmoType.POWER => ammoPower,
        AmmoType.FIRE => ammoPowerFire,
        AmmoType.SHOCK => ammoPowerShock,
        _ => 0,
    };

    public static void Add(AmmoType kind, int shots)
    {
        ammoPower += kind == AmmoType.POWER ? shots : 0;
        ammoPowerFire += kind == AmmoType.FIRE ? shots : 0;
        ammoPowerShock += kind == AmmoType.SHOCK ? shots : 0;
    }

    /// <summary>Keeps the loaded kind if shots of it are left, otherwise loads the next that has some, or plain paint.</summary>
    public static void Settle()
    {
        while (AMMO_CURRENT is > 0 and < 4 && Left((AmmoType)(AMMO_CURRENT - 1)) <= 0)
        {
            AMMO_CURRENT++;
        }

        AMMO_CURRENT %= 4;
    }
}
