/*
 * Shows challenges in a dialog: once the screen is built its list restarts, and the server's
 * answer to "getQevChallenges" becomes a page.
 */
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Combat;

[Screen("puppet-challenges")]
public sealed partial class PuppetChallenges : Screen
{
    internal const string Title = "Ideas to try";

    public override ScreenKind Kind => ScreenKind.Dialog;

    protected override void OnBuilt() => _list.Restart();

    private static async Task<Page<PuppetChallenge>?> Ask(int page)
    {
        var reply = await WebApi.Ask("getQevChallenges").ConfigureAwait(false);
        // Whatever the page number, the full list comes back with its own length; a reply that
        // doesn't parse gives null.
        return Records.TryFromJson<PuppetChallengeList>(reply.Text) is { } got ? new(got.jsonQevChallenges, got.jsonQevChallenges.Count) : null;
    }
}
