/*
 * Checks the voice lines from three sides: the download with its stored copy, the identifier that
 * a role and a take map to, and the loudness and length of the audio behind each identifier. The
 * download test plays lines in a game whose web replies are scripted, and the number of ddlAsset
 * requests tells whether a line came from the web or from what was kept.
 */
using System.Text;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Protocol;
using Kobura.Server.Web;
using Kobura.Stage.Audio;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Interface;

public sealed class VoiceTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    public void Dispose() => _game.Dispose();

    private int Asked => _game.Web.Requests.Count(static a => a["func"] == "ddlAsset");

    [Fact]
    public void A_line_is_fetched_once_and_again_when_it_is_damaged()
    {
        // A failed reply isn't kept: the first call asks and fails, the second asks again and gets
        // a bundle, and the third makes no request. That makes two.
        _game.Web.Replies["ddlAsset"] = "FAIL";
        Say("513");
        _game.Web.Replies["ddlAsset"] = BundleText.Write(Encoding.UTF8.GetBytes("voice\na0/0.1\n"));
        Say("513");
        Say("513");
        Assert.Equal(2, Asked);

        // One flipped bit in the last byte spoils the stored copy. The manager is destroyed as
        // well, so that the line it has already loaded can't answer the next call.
        byte[] kept = _game.Storage.ReadBytes(ServerFiles.Shared("assets/513"))!;
        kept[^1] ^= 1;
        _game.Storage.WriteBytes(ServerFiles.Shared("assets/513"), kept);
        VoiceDLManager.Instance.Object.Destroy();
        _game.World.Step(0.1f);
        Say("513");
        Assert.Equal(3, Asked);
        // An identifier that climbs out of its folder makes no request, so the count stays at
        // three.
        Say("../513");
        Assert.Equal(3, Asked);
    }

    [Theory]
    [InlineData("welcome", 1, "513")]
    [InlineData("largeDamage", 1, "538")]
    [InlineData("strongAttack", 5, "559")]
    [InlineData("joy", 3, "586")]
    [InlineData("growthLevel", 2, "639")]
    public void Roles_have_their_identifiers(string role, int take, string id) => Assert.Equal(id, AssetDLMapper.Id(role, take));

    [Fact]
    public void The_server_has_every_line()
    {
        foreach (string role in AssetDLMapper.Names)
        {
            for (int take = 1; take <= AssetDLMapper.TakesOf(role); take++)
            {
                string id = AssetDLMapper.Id(role, take);
                var line = VoiceBundle.Read(id, Assets.File(id) ?? []);
                // A line that can't be read is null and fails the pattern too, and the message
                // then names its role and take.
                Assert.True(line is { Seconds: > 0.05f } && line.Peak(0, int.MaxValue) is > 0.05f and < 1f, $"{role} {take}: {line?.Seconds} s, {line?.Peak(0, int.MaxValue)}");
            }
        }
    }

    private void Say(string id)
    {
        // The condition never holds, so this simply runs 0.2 s of game time for the reply to be
        // handled.
        VoiceDLManager.Instance.playVoice(id);
        _game.World.RunUntil(static () => false, 0.2f);
    }
}
