/*
 * Shows the state of the wave, the fight and the boosts, and turns keys into potions, AutoFight or
 * another monster. OnFrame decides in each frame what is visible and which keys count, but renews
 * the texts about every 0.15 s. OnLateFrame builds on that visibility when it shows the way. The
 * numbers come from Invasion, the own player's Swordplay and Boosts, which keep the state
 * themselves.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Game.SmallAvatars;
using Kobura.Game.Story;
using Kobura.Stage;

namespace Kobura.Game.Island;

[PartOf(Home.Map)]
[Screen("fight")]
public sealed partial class FightHud : Screen
{
    private const float UpdateSeconds = 0.15f;

    // The bottom margin of the fight panel overlaps the offers by this much.
    private const float SharedMargin = 8f;

    /// <summary>
    /// _boosts is read with the same index, so its rows must keep this order.
    /// </summary>
    private static readonly (Boost Kind, string Icon, string Name)[] BoostLabels =
    [
        (Boost.Strength, "sparkle", "Strength"), (Boost.Critical, "star", "Lucky hits"), (Boost.Chests, "clover", "Better chests"),
        (Boost.Safety, "shield", "Nobody hurts you"), (Boost.Found, "up", "Found strength"),
    ];

    /// <summary>A gamepad has no button left for calling a monster.</summary>
    [Listed(Order = 2)]
    private static readonly PauseRow PauseMenuButton = new(static pause => new Button("One more monster", () =>
    {
        pause.Close();
        pause.World.First<Invasion>()?.CallOne();
    }, icon: "plus")
    {
        Name = "call-monster", Visible = pause.World.Input.UsesGamepad && pause.World.First<Invasion>() is not null,
    });

    private float _secondsUntilUpdate;

    public override ScreenKind Kind => ScreenKind.Hud;

    private Swordplay? Fighter => Avatar.Own(World)?.Object.Get<Swordplay>();

    protected override void OnFrame(float seconds)
    {
        var invasion = World.First<Invasion>();
        bool isWhole = invasion is not null && Interface.Screen<MapHud>() is { IsWhole: true };
        var fighter = Fighter;
        _wave.Visible = isWhole;
        _fight.Visible = isWhole && fighter is { IsFighting: true };
        if (_fight.Visible)
        {
            // Offers with a height of 60 give a shift of -52; up to a height of 8 it stays 0.
            _fight.Shift = new(0f, -MathF.Max(0f, Interface.Screen<MapHud>()!.OffersHeight - SharedMargin));
            Listen(fighter!);
        }

        if (isWhole && World.Input.WasPressed("CallMonster") && Engagements.OwnCan(Bars.View) && Interface.Top is null)
        {
            invasion!.CallOne();
        }

        // The time also runs while the panel is hidden, so after a longer absence the texts are
        // renewed in the first frame.
        _secondsUntilUpdate -= seconds;
        if (!isWhole || _secondsUntilUpdate > 0f)
        {
            return;
        }

        _secondsUntilUpdate = UpdateSeconds;
        _difficulty.Text = $"Difficulty: {World.Get<Islands>().Difficulty}";
        // Hidden before the wave is called, unless a single monster is in play. The text below
        // uses this to tell the two cases apart.
        _callOne.Visible = invasion is not { MonstersSent: < 0, MonstersInPlay: 0 };
        // The order counts: a chest is named before the countdown, and the countdown before the
        // hint to start anew. A single monster called before the wave gives "Monsters left: 1".
        _left.Text = !_callOne.Visible ? World.IsControlledHere ? "Step into the red ring" : "Only the host can call monsters"
            : !invasion!.IsBeaten ? $"Monsters left: {invasion.MonstersLeft}"
            : invasion.HasChest ? "A chest waits for you"
            : invasion.SecondsToOffer > 0f ? $"All beaten. You can call the next wave in {MathF.Ceiling(invasion.SecondsToOffer)} s"
            : World.IsControlledHere ? "For more: \"Start anew\""
            : "All monsters beaten";
        if (_fight.Visible)
        {
            Show(fighter!);
        }
    }

    protected override void OnLateFrame(float seconds)
    {
        if (World.First<Wayfinder>() is { } way)
        {
            _way.Show(way, UIOptions.Instance.mainCamera1, seconds);
            // This can hide the way but not bring it back, so it comes after Show.
            _way.Visible &= _wave.Visible;
            if (_fight.Visible)
            {
                _way.RiseOver(_fight.Area.Moved(_fight.Shift));
            }
        }
    }

    private void Listen(Swordplay fighter)
    {
        if (!Engagements.OwnCan(Bars.View) || Interface.Top is not null)
        {
            return;
        }

        // Potion1 drinks the first of the list, the life potion, and Potion2 the one for strength.
        // Drink itself refuses what isn't possible.
        for (int i = 0; i < Swordplay.Potions.Count; i++)
        {
            if (World.Input.WasPressed($"Potion{i + 1}"))
            {
                fighter.Drink(Swordplay.Potions[i]);
            }
        }

        if (World.Input.WasPressed("AutoFight"))
        {
            fighter.Object.Get<AutoFight>()?.Toggle();
        }
    }

    private void Show(Swordplay fighter)
    {
        var life = fighter.Object.Get<Life>()!;
        (_life.Value, _points.Text) = (life.Left / (float)life.Most, $"{life.Left}/{life.Most}");
        _gauge.Value = fighter.Limit.FilledShare;
        bool isChosen = fighter.Skills.Waiting.Count > 0;
        _ready.Text = !fighter.Limit.IsReady ? fighter.SpecialProgressText
            : isChosen ? "The special blow is ready"
            : "Choose a special blow";
        _sooner.Visible = !fighter.Limit.IsReady;
        _sooner.Text = fighter.SpecialHintText;
        _waiting.Visible = isChosen;
        // Waiting holds letters, so the names are looked up and translated one by one. First
        // throws for a letter that has no skill.
        _waiting.Text = string.Join(", ", fighter.Skills.Waiting.Select(static w => TranslationManager.Instance.Translate(FightSkill.All.First(s => s.Letter == w).Name)));
        var boosts = World.Get<Boosts>();
        for (int i = 0; i < BoostLabels.Length; i++)
        {
            _boosts[i].Row.Visible = boosts.IsOn(BoostLabels[i].Kind);
            // Rounded up, so that 0.4 s left shows as 1 and not as 0.
            _boosts[i].Left.Text = MathF.Ceiling(boosts.SecondsLeft(BoostLabels[i].Kind)).ToString(CultureInfo.CurrentCulture);
        }
    }
}
