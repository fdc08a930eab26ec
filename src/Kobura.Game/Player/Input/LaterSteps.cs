/*
 * Hints at keys for abilities that come later: flying, travelling at once, the scouter and the
 * torch. Twice a second NextHint picks at most one hint from the player's situation, and the
 * static KeyHints reads it from _currentHint. OnFrame watches for the ability being used, and
 * Learn then stores it in the save game, so its hint doesn't return.
 */
using Kobura.Game.Multiplayer;
using Kobura.Game.Places;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Player;

/// <summary>Shows the keys of later abilities until the player has tried them.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class LaterSteps : AvatarPart
{
    /// <summary>
    /// These names are stored in the save game, so a renamed one would be taught again. Torch and
    /// Scouter are also the names of their input actions.
    /// </summary>
    private const string Torch = "Torch", Scouter = "Scouter", Fly = "Fly", GoTo = "GoTo";

    private const float CheckSeconds = 0.5f;

    private const float LongWalkMetres = 55f;

    /// <summary>
    /// OnFrame compares the current hint with these arrays by reference, so NextHint must return
    /// the arrays themselves and not equal copies.
    /// </summary>
    private static readonly (string, string)[]
        TorchKey = [(Torch, "Torch")], ScouterKey = [(Scouter, "Look through your scouter")],
        ToAbilities = [("MenuV2", "You can fly there: Abilities")], ToFly = [("MenuV1", "Fly")],
        ToPlaces = [("MenuQUICK", "You can be there at once: Places and pets")];

    [Listed(Order = 100)]
    private static readonly KeyHints Hints = new(static avatar => avatar.Get<LaterSteps>()?._currentHint);

    private readonly List<string> _tried = SaveGame.Instance.newJSON.jsonConfig.learned.triedLater;
    private (string, string)[]? _currentHint;
    private float _secondsUntilCheck;

    protected override void OnFrame(float seconds)
    {
        // Torch and scouter count only if pressed while their hint shows. Flying and teleporting
        // count whenever they happen.
        Learn(Torch, _currentHint == TorchKey && World.Input.WasPressed(Torch));
        Learn(Scouter, _currentHint == ScouterKey && World.Input.WasPressed(Scouter));
        Learn(Fly, Engagements.Does(Flying.Kind));
        Learn(GoTo, Engagements.Does(Teleport.Kind));
        _secondsUntilCheck -= seconds;
        if (_secondsUntilCheck <= 0f)
        {
            _secondsUntilCheck = CheckSeconds;
            _currentHint = NextHint();
        }
    }

    private void Learn(string what, bool isTried)
    {
        if (isTried && !_tried.Contains(what))
        {
            _tried.Add(what);
            // Takes the hint away at once; the next one can take up to half a second, until the
            // next check.
            _currentHint = null;
            SaveGame.Instance.autoSaveReturn();
        }
    }

    /// <summary>
    /// The order is the priority, and the first case that applies ends the search, even if
    /// KeysToFly then gives null. Teleporting waits until flying has been learned and isn't offered
    /// in the air.
    /// </summary>
    private (string, string)[]? NextHint() =>
        !_tried.Contains(Fly) && IsFar() && !Weather.Instance.IsCameraIndoors ? KeysToFly()
        : !_tried.Contains(GoTo) && _tried.Contains(Fly) && !Engagements.Does(Flying.Kind) && IsFar() && World.Get<HouseRules>().WhyNot(Customs.Shortcuts) is null ? ToPlaces
        : !_tried.Contains(Scouter) && Tale.Played is { HasManyPlaces: true } && QuestManager.Instance.getQuestState("MarvostsUtility/Get your Scouter") == QuestState.success ? ScouterKey
        : !_tried.Contains(Torch) && IsNight && DialogueManager.Instance.Lua.IsTrue("MiyaneHas/Flashlight") ? TorchKey
        : null;

    private static bool IsNight => Tale.Played is { HasManyPlaces: true } ? StoryDays.Instance.IsNight : SchoolClock.Instance.IsNight;

    /// <summary>
    /// Leads through the menu step by step: from the usual page to the abilities, from there to
    /// flying. It needs an existing menu, which IsFar has checked before.
    /// </summary>
    private static (string, string)[]? KeysToFly() => ActionMenu.Instance is var menu && menu.Page.Key == "MORE" ? ToFly : menu.Page.Key == ActionMenu.UsualPage ? ToAbilities : null;

    private bool IsFar() => ActionMenu.Exists && Engagements.Can(Bars.Travelling)
        && World.First<Wayfinder>() is { Target: not null, RemainingMetres: > LongWalkMetres } && Object.Get<Flying>() is { IsAllowed: true };
}
