using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Resources.Saves;

namespace Kobura.Game.Player;

/// <summary>What an avatar wears and holds, for everybody in the room. Whatever the player changes of it, the others see it soon.</summary>
public sealed class SharedLook : Component
{
    private const float LookEvery = 0.5f;

    /// <summary>Property of a player in the Mimzu editions: the parts of which their avatar is made.</summary>
    public const string Parts = "mimzu";

    private string _told = "", _toldParts = "";
    private float _since;

    /// <summary>What the others are told of the own avatar when it enters.</summary>
    public static IReadOnlyCollection<object?> Own => [Records.ToJson(EquippedKoburaTransfer.Mine())];

    /// <summary>What another game tells of an avatar; the usual look if that can't be read.</summary>
    public static EquippedKoburaTransfer Read(IReadOnlyList<object?> told) =>
        (told is [string text, ..] ? EquippedKoburaTransfer.Read(text) : null) ?? new EquippedKoburaTransfer();

    protected override void OnStart() => _told = (string)Own.First()!;

    protected override void OnFrame(float seconds)
    {
        _since += seconds;
        if (_since < LookEvery || Object.Get<NetView>() is not { IsMine: true })
        {
            return;
        }

        _since = 0f;
        TellParts();
        string now = (string)Own.First()!;
        if (now != _told && World.Do(new ChangeClothes(now)))
        {
            _told = now;
        }
    }

    private void TellParts()
    {
        string parts = AllStaticMemberVariable.BUILD_VW_or_YH ? Records.ToJson(SaveGame.Instance.newJSON.jsonMimzu) : "";
        if (parts != _toldParts && World.Room is { } client)
        {
            _toldParts = parts;
            client.ChangeMe(new Dictionary<string, object?> { [Parts] = parts });
        }
    }
}
