namespace Kobura.Game.Accounts;

/// <summary>Whether the account is verified, and which conditions for verification the player meets.</summary>
public sealed class VerificationProgress
{
    public bool amIVerified, xDaysOld, xPlayStreak, xRunes, verifyEmail;

    public string textVerifyPlaytime = "", textVerifyEmail = "";

    public bool IsReady => xDaysOld && xPlayStreak && xRunes;
}
