using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Customization;

/// <summary>A torch clipped to somebody's chest, with the light before it.</summary>
internal sealed class TorchLight
{
    // Light falls around a point, so a beam is a light before who carries it.
    private const float Ahead = 3.5f;

    // How much further it shines with them.
    private const float MoreBatteries = 1.4f;

    private const float Full = 1.5f;

    // Seconds for which somebody else's has to shine at one place before it is seen, and in which it then comes up; and metres to another place. What
    // flashes hurts the eyes, and some children fall ill from it.
    private const float Steady = 0.4f, Rising = 0.4f, Elsewhere = 8f;

    private SceneObject? _torch;
    private PointLight? _lamp;
    private Vector3 _at;
    private float _since;

    public static IReadOnlyList<ActionOption> All { get; } = [.. ActionOption.Read("equipment", "Torches")];

    /// <summary>Null puts it away.</summary>
    public void Show(SceneObject who, ActionOption? kind)
    {
        _torch?.Destroy();
        (_lamp, _since) = (null, 0f);
        _torch = kind is null ? null : ResourceContainer.Instance.Make("HelperObjects", "FLASHLIGHT");
        if (_torch is null || who.Get<Skeleton>()?["Spine2"] is not { } chest)
        {
            return;
        }

        _torch.Transform.SetParent(chest, keepWorld: false);
        _torch.Transform.LocalPosition = new Vector3(0.05f, 0.03f, 0.06f);
        _torch.Transform.LocalScale = new Vector3(0.7f);
        _lamp = _torch.GetBelow<PointLight>();
        if (_lamp is { } light)
        {
            light.IsCarried = true;
            light.Transform.LocalPosition = new Vector3(0f, 0f, Ahead);
            float fresh = Avatar.IsMine(who) && DialogueManager.Instance.Lua.IsTrue("MiyaneHas/AdditionalBatteries") ? MoreBatteries : 1f;
            (light.Color, light.Range) = (Color.FromHex(kind!.More[0]), float.Parse(kind.More[1], CultureInfo.InvariantCulture) * fresh);
            light.Strength = Avatar.IsMine(who) ? Full : 0f;
        }
    }

    /// <summary>Brings up the light of somebody else's, as long as they don't come and go.</summary>
    public void Rise(SceneObject who, float seconds)
    {
        _since = Vector3.Distance(who.Transform.Position, _at) > Elsewhere ? 0f : _since + seconds;
        _at = who.Transform.Position;
        _lamp?.Strength = Full * Math.Clamp((_since - Steady) / Rising, 0f, 1f);
    }
}
