/*
 * Records consent, loyalty points and the room limit in the document, saving after each change.
 */
namespace Kobura.Stage.Saves;

public sealed partial class SaveGame
{
    private JSONAccount Account => newJSON.jsonAccount;

    /// <summary>
    /// Either record is enough, so a fresh document doesn't undo consent that ForAllEditions still
    /// holds.
    /// </summary>
    public bool getUserAgreedToTermsAndPrivacy() => newJSON.jsonConfig.userAgreedToTermsAndPrivacy || ForAllEditions.HasAgreedToTerms;

    public void userAgreedToTermsAndPrivacy()
    {
        newJSON.jsonConfig.userAgreedToTermsAndPrivacy = true;
        ForAllEditions.AgreeToTerms();
        autoSaveReturn();
    }

    public void createToken(string userName, int loyaltyCurrent, int loyaltyTotalCollected)
    {
        Account.createToken(userName, loyaltyCurrent, loyaltyTotalCollected);
        autoSaveReturn();
    }

    /// <summary>
    /// Copies the current totals from AllStaticMemberVariable, so those must be up to date before
    /// the call.
    /// </summary>
    public void updateLoyaltyToken()
    {
        Account.LOYALTY_POINTS = AllStaticMemberVariable.PLAYER_LOYALTY;
        Account.LOYALTY_POINTS_TOTAL_COLLECTED = AllStaticMemberVariable.PLAYER_LOYALTY_TOTAL_COLLECTED;
        autoSaveReturn();
    }

    public void saveRoomLimit(string size)
    {
        newJSON.jsonConfig.roomLimit = size;
        autoSaveReturn();
    }
}
