using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Player;
using Kobura.Game.Resources.Registry;

namespace Kobura.Game.Customization;

/// <summary>The player's torch, clipped to the chest. It goes from strong to soft light and off again.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class Flashlight : Component
{
    private static readonly Beam[] Beams = [new("Strong Light", 7f, 0.9f), new("Soft Light", 4.5f, 0.6f)];

    // Light falls around a point, so a beam is a light before the player.
    private const float Ahead = 3.5f;

    private SceneObject? _torch;
    private int _beam = -1;

    public bool IsOn => _torch is not null;

    /// <summary>Goes on to the next kind of light, or puts it out after the last.</summary>
    public void Switch()
    {
        if (!IsOn && !AllStaticMemberVariable.hasPlayerFlashlight())
        {
            return;
        }

        AudioManagerArchive.Instance.playAudioClick();
        _beam++;
        if (_beam == Beams.Length)
        {
            Off();
            return;
        }

        _torch ??= Attach();
        if (_torch?.GetBelow<PointLight>() is { } light)
        {
            light.Transform.LocalPosition = new Vector3(0f, 0f, Ahead);
            (light.Range, light.Strength) = (Beams[_beam].Range, Beams[_beam].Strength);
        }

        World.Interface.Notice(Beams[_beam].Name);
    }

    /// <summary>Lights with a colour of its own, or goes out with a range of 0.</summary>
    private void Light(Color color, float range)
    {
        Off();
        if (range > 0f && AllStaticMemberVariable.hasPlayerFlashlight() && (_torch = Attach())?.GetBelow<PointLight>() is { } light)
        {
            light.Transform.LocalPosition = new Vector3(0f, 0f, Ahead);
            (light.Color, light.Range, light.Strength) = (color, range, 0.9f);
        }
    }

    [MenuRows("UTIL_LVL5", "V4")]
    private IReadOnlyList<ActionRow> Rows() =>
    [
        new("Put away", () => Light(Color.White, 0f), "close"),
        .. ActionOption.Read("equipment", "Torches").Select(o => new ActionRow(o.Text, () => Light(Color.FromHex(o.More[0]), float.Parse(o.More[1], CultureInfo.InvariantCulture)), o.Icon)),
    ];

    protected override void OnFrame(float seconds)
    {
        if (World.Input.WasPressed("Torch"))
        {
            Switch();
        }
    }

    private void Off()
    {
        _beam = -1;
        _torch?.Destroy();
        _torch = null;
    }

    private SceneObject? Attach()
    {
        var torch = ResourceContainer.Instance.Make("HelperObjects", "FLASHLIGHT");
        if (torch is not null && Object.Get<Skeleton>()?["Spine2"] is { } chest)
        {
            torch.Transform.SetParent(chest, keepWorld: false);
            torch.Transform.LocalPosition = new Vector3(0.07f, 0.03f, 0.1f);
            torch.Transform.LocalScale = new Vector3(0.7f);
        }

        return torch;
    }

    private readonly record struct Beam(string Name, float Range, float Strength);
}
