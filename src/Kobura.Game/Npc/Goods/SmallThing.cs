using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Player;

namespace Kobura.Game.Npc;

/// <summary>Shows others what an avatar eats, drinks, reads or throws away.</summary>
[PartOf(Home.Avatar)]
public sealed class SmallThing : AvatarPart, IShown
{
    private SceneObject? _thing;
    private string _template = "";

    int IShown.Length => 1;

    /// <summary>From 1 on; 0 for nothing that others need to know of.</summary>
    private byte Number => (byte)(_thing is { IsDestroyed: false } ? Handling.Things.IndexOf(_template) + 1 : 0);

    /// <summary>The hand has this now.</summary>
    internal void Has(SceneObject thing, string template) => (_thing, _template) = (thing, template);

    void IShown.Note(Span<byte> into) => into[0] = Number;

    void IShown.Show(ReadOnlySpan<byte> told)
    {
        if (told[0] != Number)
        {
            _thing?.Destroy();
            if (told[0] > 0 && told[0] <= Handling.Things.Length)
            {
                Handling.Hold(Object, Handling.Things[told[0] - 1]);
            }
        }
    }
}
