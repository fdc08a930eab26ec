/*
 * Keeps the player's life in games with opponents and refreshes the card that shows life, skills
 * and paint. Changes to life, paint or the number of opponents end in updateLife, which redraws
 * the card. A hit goes through reduceLife to checkDeath, which at zero starts one of two routines:
 * ComeBack revives the player against other players, and Leave ends the map otherwise. While
 * _isOut is set, further hits and checks are ignored.
 */
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using AIP = Kobura.Game.Foundation.AllStaticMemberVariable.AIP;

namespace Kobura.Game.Player;

/// <summary>The player's life in games with opponents, and the paint for the blaster.</summary>
public sealed partial class ActionMenu
{
    public const int FullLife = 10;

    private const float RespawnTime = 5f;
    private const float FarewellTime = 2f;

    private bool _showsSkills;
    /// <summary>
    /// Set when life runs out and cleared only by ComeBack; after Leave has started it stays set.
    /// </summary>
    private bool _isOut;

    /// <summary>Shows or hides the card with life, skills and paint.</summary>
    public void OnClick_ToggleSkills()
    {
        _showsSkills = !_showsSkills;
        updateLife();
    }

    public void updateLife() => World.Interface.Screen<MapHud>()?.ShowSkills(_showsSkills);

    public void updateCreppers() => updateLife();

    public void refillLife()
    {
        AIP.PLAYERS_LIFE = FullLife;
        updateLife();
    }

    /// <summary>An opponent is gone.</summary>
    public void creepDestroyed()
    {
        AIP.CREEPERS--;
        updateCreppers();
    }

    public void addAmmo(int amount, Ammo.AmmoType ammoType)
    {
        Ammo.Add(ammoType, amount);
        updateLife();
    }

    /// <summary>Loads the next kind of paint of which there is some.</summary>
    public void switchAmmo()
    {
        Ammo.AMMO_CURRENT++;
        updateAmmo();
    }

    public void updateAmmo()
    {
        Ammo.Settle();
        updateLife();
    }

    /// <summary>Takes life. Against other players the loser comes back after some seconds; otherwise the map ends.</summary>
    public void reduceLife(int REDUCTION, bool PvP)
    {
        // Stops before text, sound and loss, so a player who waits to come back cannot be hit
        // again.
        if (_isOut)
        {
            return;
        }

        if (!PvP)
        {
            Tell($"{REDUCTION} Lifepoint Lost");
        }

        AudioManagerArchive.Instance.playOuchRandom();
        // Life stops at zero: a hit of 3 with 2 left gives 0, not -1.
        AIP.PLAYERS_LIFE = Math.Max(0, AIP.PLAYERS_LIFE - REDUCTION);
        updateLife();
        checkDeath(PvP);
    }

    public void checkDeath(bool PvP)
    {
        if (AIP.PLAYERS_LIFE > 0 || _isOut)
        {
            return;
        }

        // Set before the routine starts, so that a second check cannot start another one.
        _isOut = true;
        AudioManagerArchive.Instance.playPlayerHasLeft();
        StartRoutine(PvP ? ComeBack() : Leave());
    }

    private IEnumerable<Wait> ComeBack()
    {
        Tell("You LOST");
        Tell($"RESPAWN in {RespawnTime} Seconds");
        var body = UIOptions.Instance.thirdPersonCharacter;
        body?.m_Die = true;
        QuessaStatistics.Instance.postStat(DoStats.PVP_DEATHS);
        yield return Wait.Seconds(RespawnTime);
        body?.m_Die = false;
        // The avatar may have been destroyed during the wait, so it is checked again. If no spot
        // is found, the player comes back where the avatar is.
        if (AllStaticMemberVariable.FindRandomSpot() is { } spot && body is { IsDestroyed: false })
        {
            body.Transform.Position = spot.Transform.Position;
        }

        _isOut = false;
        refillLife();
    }

    private static IEnumerable<Wait> Leave()
    {
        Tell("GAME OVER");
        yield return Wait.Seconds(FarewellTime);
        MapExit.Instance.Leave();
    }
}
