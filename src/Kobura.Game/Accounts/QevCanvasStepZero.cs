using Kobura.Engine;
using Kobura.Game.Start;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Saves;

namespace Kobura.Game.Accounts;

/// <summary>The first screen of edition QEV. It asks for consent to the terms and then loads the player's profile.</summary>
[Screen("qev-start")]
public sealed partial class QevCanvasStepZero : Screen
{
    private bool _hasProceeded;

    public Action? Ready { get; set; }

    /// <summary>No screen comes before this one.</summary>
    protected override void OnBack() { }

    protected override void OnStart()
    {
        StartRoutine(Begin());
        StartRoutine(OfferToSkip());
    }

    private IEnumerable<Wait> OfferToSkip()
    {
        yield return Wait.RealSeconds(MainRegistrationCanvas.SkipOfferSeconds);
        _ways.Visible = true;
    }

    private IEnumerable<Wait> Begin()
    {
        yield return Wait.Run(TermsDialog.EnsureConsent(this));
        if (AccountProfile.HasChosenOffline)
        {
            GoOnAlone();
        }

        yield return Wait.Run(AccountProfile.LoadUntilSuccess(World, Take, status => _status.Text = status));
    }

    private void Take(BasicUser profile)
    {
        BasicInformationMapper.TakeEarned(profile);
        AllStaticMemberVariable.basicUser = profile;
        AllStaticMemberVariable.MP_PLAYERS_USER_NAME = profile.userName;
        if (profile.latestVersionMsg == "UPDATE_GAME")
        {
            _status.Text = "A new Update is available . . . ";
            (_spinner.Visible, _ways.Visible) = (false, true);
            MainRegistrationCanvas.ExplainUpdate(Interface);
            return;
        }

        WearLast(profile.qev_outfit_base64);
        Close();
        Proceed();
    }

    /// <summary>Dresses the player in the last outfit from the server, unless they have changed clothes on this machine.</summary>
    private static void WearLast(string look)
    {
        var save = SaveGame.Instance;
        if (save.getOutfitKey() == SaveGame.FirstHeroOutfit && EquippedKoburaTransfer.ReadBase64(look) is { } last)
        {
            save.setKoburasEquipment(last.ToWorn());
            save.autoSaveReturn();
        }
    }

    /// <summary>Lets the player start before the profile has come. The hidden screen goes on asking for it.</summary>
    private void GoOnAlone()
    {
        AccountProfile.HasChosenOffline = true;
        Proceed();
    }

    private void Proceed()
    {
        if (_hasProceeded)
        {
            return;
        }

        _hasProceeded = true;
        AudioManagerArchive.Instance.playCinematic();
        Root.Visible = false;
        Ready?.Invoke();
    }
}
