/*
 * Bundles the view, atmosphere, shadows and lamps of a picture and passes them to shader programs
 * as uniforms. Traits tells which of these lights a surface's program must support, and SetTo
 * fills in the values.
 */
using System.Numerics;

namespace Kobura.Engine;

internal sealed class SceneLight(in ViewPoint view, Atmosphere atmosphere, float time, SunShadows? shadows, bool soft, LampLight? lamps)
{
    /// <summary>
    /// A copy, since members can't use a constructor parameter passed by reference.
    /// </summary>
    private readonly ViewPoint _view = view;

    public float Night => atmosphere.Night;

    public bool IsDry => atmosphere.IsDry;

    /// <summary>
    /// Determined once at construction, so LampLight.Update must have run before. Soft is set only
    /// together with Shadowed.
    /// </summary>
    public SurfaceTraits Traits { get; } =
        (shadows is null ? 0 : SurfaceTraits.Shadowed) | (shadows is not null && soft ? SurfaceTraits.Soft : 0)
        | (lamps is not { HasLight: true } ? 0 : SurfaceTraits.Lamps);

    public bool IsCut => _view.IsCut;

    public Vector3 ToSun { get; } = -Vector3.Normalize(atmosphere.SunDirection);

    public void SetTo(GlslProgram program)
    {
        program.Set("eye", _view.Eye);
        SetCuts(program, staysWhole: false);
        program.Set("ground", _view.Ground);
        program.Set("toSun", ToSun);
        program.Set("sunColor", atmosphere.SunColor);
        program.Set("shadeColor", atmosphere.ShadowColor);
        program.Set("shadowing", atmosphere.ShadowStrength);
        program.Set("fogColor", atmosphere.FogColor);
        // The second number is the reciprocal of the fog's depth: 20 m to 120 m gives (20, 0.01).
        // The minimum of 0.01 m prevents a division by zero.
        program.Set("fogRange", new Vector2(atmosphere.FogStartMetres, 1f / MathF.Max(0.01f, atmosphere.FogEndMetres - atmosphere.FogStartMetres)));
        program.Set("time", time);
        program.Set("side", _view.IsFlipped ? -1f : 1f);
        program.Set("picture", 0);
        shadows?.SetTo(program);
        // Programs without lamps lack this uniform, and binding the texture is skipped for them.
        if (program.LocationOf("lamps") >= 0)
        {
            lamps?.SetTo(program);
        }
    }

    /// <summary>
    /// Lets a caller draw something uncut after SetTo without setting the other values again.
    /// </summary>
    public void SetCuts(GlslProgram program, bool staysWhole) => program.Set("cuts", staysWhole ? ViewPoint.NoCuts : _view.Cuts);
}
