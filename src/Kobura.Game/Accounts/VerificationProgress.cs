/*
 * Carries the server's answer about verification; IsReady needs three conditions and leaves the
 * email flag out.
 */
namespace Kobura.Game.Accounts;

public sealed class VerificationProgress
{
    public bool amIVerified, xDaysOld, xPlayStreak, xRunes, verifyEmail;

    public string textVerifyPlaytime = "", textVerifyEmail = "";

    public bool IsReady => xDaysOld && xPlayStreak && xRunes;
}
