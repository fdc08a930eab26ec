using Kobura.Game.Accounts;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;

namespace Kobura.Game.Resources.Saves;

public sealed partial class SaveGame
{
    private JSONAccount Account => newJSON.jsonAccount;

    /// <summary>Who has agreed in one edition isn't asked in the next.</summary>
    public bool getUserAgreedToTermsAndPrivacy() => newJSON.jsonConfig.userAgreedToTermsAndPrivacy || ForAllEditions.HasAgreedToTerms;

    public void userAgreedToTermsAndPrivacy()
    {
        newJSON.jsonConfig.userAgreedToTermsAndPrivacy = true;
        ForAllEditions.AgreeToTerms();
        autoSaveReturn();
    }

    public void createToken(
        string userName, string gender, string emailConfirmed, string email, int loyaltyCurrent, int loyaltyTotalCollected, string userRole)
    {
        Account.createToken(userName, gender, emailConfirmed, email, loyaltyCurrent, loyaltyTotalCollected, userRole);
        autoSaveReturn();
    }

    /// <summary>Keeps the loyalty points that the game has now.</summary>
    public void updateLoyaltyToken()
    {
        Account.LOYALTY_POINTS = AllStaticMemberVariable.PLAYER_LOYALTY;
        Account.LOYALTY_POINTS_TOTAL_COLLECTED = AllStaticMemberVariable.PLAYER_LOYALTY_TOTAL_COLLECTED;
        autoSaveReturn();
    }

    public void addNewFriend(string name) =>
        Join(Account.FRIEND_LIST, name, $"\"{name}\" is your friend already", $"\"{name}\" is your friend now");

    public void addNewWhitelist(string name) =>
        Join(Account.WHITE_LIST, name, $"\"{name}\" may always come already", $"\"{name}\" may always come now");

    public void blockNewUser(string name) =>
        Join(Account.BLOCK_LIST, name, $"\"{name}\" is blocked already", $"\"{name}\" is blocked now");

    /// <summary>Merges a friend whom the server names, whatever the case of the letters; tells and writes nothing.</summary>
    public void addNewFriendNoMessage(string name)
    {
        if (!Account.FRIEND_LIST.Contains(name, StringComparer.OrdinalIgnoreCase))
        {
            Account.FRIEND_LIST.Add(name);
        }
    }

    public void removeFriend(string name) => Leave(Account.FRIEND_LIST, name);

    public void removeWhitelist(string name) => Leave(Account.WHITE_LIST, name);

    public void removeBlockedUser(string name) => Leave(Account.BLOCK_LIST, name);

    /// <summary>Names differ by more than the case of their letters, and players type those whom they block.</summary>
    public bool isUserBlocked(string name) => Account.BLOCK_LIST.Contains(name, StringComparer.OrdinalIgnoreCase);

    /// <summary>Whether things that this player puts into the room are taken; on an empty map everybody's are.</summary>
    public bool isWhiteListed(string name) =>
        AllStaticMemberVariable.BUILD_VW_or_YH_or_QVR_or_QEV
        || (!isUserBlocked(name) && (AllStaticMemberVariable.MP_CLASS.SELECTED_MAP == 2 || Account.WHITE_LIST.Contains(name)));

    /// <summary>Keeps the arms that the player chose for rooms.</summary>
    public void saveRoomLimit()
    {
        newJSON.jsonConfig.roomLimit = AllStaticMemberVariable.MP_CLASS.SELECTED_ARMS;
        autoSaveReturn();
    }

    private void Join(List<string> list, string name, string known, string added)
    {
        if (list.Contains(name))
        {
            MotionTextManager.Instance.instentiateTextWithMotion2D(known);
        }
        else
        {
            list.Add(name);
            MotionTextManager.Instance.instentiateTextWithMotion2D(added);
            autoSaveReturn();
        }
    }

    private void Leave(List<string> list, string name)
    {
        if (list.Remove(name))
        {
            autoSaveReturn();
        }
    }
}
