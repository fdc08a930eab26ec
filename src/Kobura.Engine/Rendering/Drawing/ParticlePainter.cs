/*
 * Draws the particles of all live emitters as quads that face the viewer, with one draw call for
 * each emitter that has something visible. Fill writes the corners into a shared array, GrowBuffer
 * makes the vertex buffer as large as that array, and Draw uploads the used part. The index buffer
 * is built once, since the corners of each quad follow the same pattern. The array and the buffer
 * are reused by the next emitter, so each must be drawn before the next is filled.
 */
using System.Numerics;
using Raylib_cs;

namespace Kobura.Engine;

internal sealed unsafe class ParticlePainter : IDisposable
{
    /// <summary>
    /// Four corners each make 64000, which a 16-bit index can still address.
    /// </summary>
    private const int MostParticlesPerDraw = 16000;

    private readonly DeviceStore _store;
    private readonly GlslProgram _program = new(ParticleShader.Vertex, ParticleShader.Fragment);
    private readonly uint _array = Rlgl.LoadVertexArray();
    private readonly uint _indices;
    private uint _buffer;
    private int _bufferCorners;
    private ParticleCorner[] _corners = new ParticleCorner[256 * 4];

    public ParticlePainter(DeviceStore store)
    {
        _store = store;
        // The vertex array remembers the index buffer and the enabled attributes, so it must be in
        // use while they are set up.
        Rlgl.EnableVertexArray(_array);
        ushort[] indices = new ushort[MostParticlesPerDraw * 6];
        for (int i = 0; i < MostParticlesPerDraw; i++)
        {
            int corner = i * 4;
            // Two triangles share the diagonal from corner 0 to corner 2. Particle 1 gets 4, 5, 6
            // and 4, 6, 7.
            ReadOnlySpan<ushort> quad = [(ushort)corner, (ushort)(corner + 1), (ushort)(corner + 2), (ushort)corner, (ushort)(corner + 2), (ushort)(corner + 3)];
            quad.CopyTo(indices.AsSpan(i * 6));
        }

        fixed (ushort* data = indices)
        {
            _indices = Rlgl.LoadVertexBufferElement(data, indices.Length * sizeof(ushort), false);
        }

        for (uint i = 0; i < 3; i++)
        {
            Rlgl.EnableVertexAttribute(i);
        }

        Rlgl.DisableVertexArray();
    }

    /// <summary>The caller must enable blending and disable the writing of depths.</summary>
    public void Draw(World world, in ViewPoint view, Atmosphere atmosphere)
    {
        var frustum = new Frustum(view.ViewProjection);
        foreach (var component in world.Live<ParticleEmitter>())
        {
            var emitter = (ParticleEmitter)component;
            if (emitter.Count == 0 || !view.Shows(emitter.Object))
            {
                continue;
            }

            int count = Fill(emitter, view, frustum);
            if (count == 0)
            {
                continue;
            }

            // Raylib resets the program and the vertex array when the blending changes.
            Rlgl.SetBlendMode(emitter.Glows ? BlendMode.Additive : BlendMode.CustomSeparate);
            Rlgl.DisableBackfaceCulling();
            Rlgl.EnableVertexArray(_array);
            _program.Use();
            _program.Set("viewProjection", view.ViewProjection);
            _program.Set("cuts", view.Cuts);
            _program.Set("picture", 0);
            _program.Set("isDot", emitter.Texture is null ? 1f : 0f);
            // Glowing particles keep their own color, others are tinted by the light of the scene.
            _program.Set("light", emitter.Glows ? Vector3.One : LightOn(atmosphere));
            Rlgl.ActiveTextureSlot(0);
            Rlgl.EnableTexture(emitter.Texture is { } texture ? _store.Of(texture).Id : Rlgl.GetTextureIdDefault());
            // Must come after Fill, which may have enlarged the array, and after the vertex array
            // is in use.
            GrowBuffer();
            fixed (ParticleCorner* data = _corners)
            {
                Rlgl.UpdateVertexBuffer(_buffer, data, count * 4 * sizeof(ParticleCorner), 0);
            }

            Rlgl.DrawVertexArrayElements(0, count * 6, null);
        }
    }

    public void Dispose()
    {
        _program.Dispose();
        Rlgl.UnloadVertexArray(_array);
        Rlgl.UnloadVertexBuffer(_buffer);
        Rlgl.UnloadVertexBuffer(_indices);
    }

    /// <summary>
    /// 70 % of the way from the color of shadows to that of the sun, the same for all particles.
    /// </summary>
    private static Vector3 LightOn(Atmosphere atmosphere) =>
        Vector3.Lerp(atmosphere.ShadowColor.ToVector().AsVector3(), atmosphere.SunColor.ToVector().AsVector3(), 0.7f);

    /// <summary>The buffer's vertex array must be in use.</summary>
    private void GrowBuffer()
    {
        if (_bufferCorners < _corners.Length)
        {
            // The number is 0 the first time, which OpenGL ignores.
            Rlgl.UnloadVertexBuffer(_buffer);
            _bufferCorners = _corners.Length;
            _buffer = Rlgl.LoadVertexBuffer(null, _bufferCorners * sizeof(ParticleCorner), true);
            // An attribute refers to the buffer bound when it is set, so a new buffer needs all
            // three again.
            Rlgl.SetVertexAttribute(0, 3, GlType.Float, false, sizeof(ParticleCorner), 0);
            Rlgl.SetVertexAttribute(1, 2, GlType.Float, false, sizeof(ParticleCorner), 12);
            Rlgl.SetVertexAttribute(2, 4, GlType.UnsignedByte, true, sizeof(ParticleCorner), 20);
        }
    }

    /// <summary>
    /// Returns how many particles were written to the start of the array. Particles beyond the
    /// limit, fully transparent ones and those out of view are left out.
    /// </summary>
    private int Fill(ParticleEmitter emitter, in ViewPoint view, in Frustum frustum)
    {
        // The first two columns of the view matrix are the viewer's right and up in the world.
        var right = new Vector3(view.View.M11, view.View.M21, view.View.M31);
        var up = new Vector3(view.View.M12, view.View.M22, view.View.M32);
        int count = 0;
        foreach (ref readonly var p in emitter.Particles)
        {
            var (size, color) = emitter.LookOf(p);
            float opacity = ParticleEmitter.Opacity(size, Vector3.Distance(p.Position, view.Eye));
            // Half the diagonal of a quad is 0.71 of its size, so this box holds it at any angle.
            if (count == MostParticlesPerDraw || opacity == 0f || !frustum.Touches(new Bounds(p.Position - new Vector3(size), p.Position + new Vector3(size))))
            {
                continue;
            }

            color = color.WithAlpha(color.A / 255f * opacity);
            if (_corners.Length == count * 4)
            {
                // Doubles the room: at 256 particles the array grows from 1024 to 2048 corners.
                // The limit is never exceeded, because a full count was skipped above.
                Array.Resize(ref _corners, Math.Min(MostParticlesPerDraw * 4, count * 8));
            }

            var (sin, cos) = MathF.SinCos(p.Angle);
            var x = ((right * cos) + (up * sin)) * (size / 2f);
            var y = ((up * cos) - (right * sin)) * (size / 2f);
            if (emitter.StreakSeconds > 0f)
            {
                // The quad extends along the flight by the way flown in StreakSeconds: 4 m/s and
                // 0.1 s make 0.4 m. Its width is at right angles to both flight and line of sight,
                // and the particle's angle is ignored.
                y = p.Velocity * (emitter.StreakSeconds / 2f);
                x = Vector3.Normalize(Vector3.Cross(y, p.Position - view.Eye)) * (size / 2f);
            }

            // The corners go around the quad, as the indices expect.
            _corners[count * 4] = new ParticleCorner(p.Position - x + y, Vector2.Zero, color);
            _corners[(count * 4) + 1] = new ParticleCorner(p.Position + x + y, Vector2.UnitX, color);
            _corners[(count * 4) + 2] = new ParticleCorner(p.Position + x - y, Vector2.One, color);
            _corners[(count * 4) + 3] = new ParticleCorner(p.Position - x - y, Vector2.UnitY, color);
            count++;
        }

        return count;
    }
}
