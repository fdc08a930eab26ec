/*
 * Shader code for ParticlePainter: the vertex part moves finished corners to the screen, and the
 * fragment part colors them from a picture or as a soft dot.
 */
namespace Kobura.Engine;

internal static class ParticleShader
{
    /// <summary>
    /// The locations 0 to 2 must match the attributes set in GrowBuffer. The vector stands left of
    /// the matrix, as in System.Numerics. Points with a negative distance to one of the cuts are
    /// clipped.
    /// </summary>
    public const string Vertex = """
        #version 330
        layout(location = 0) in vec3 position;
        layout(location = 1) in vec2 corner;
        layout(location = 2) in vec4 color;
        uniform mat4 viewProjection;
        uniform vec4 cuts[3];
        out float gl_ClipDistance[3];
        out vec2 at;
        out vec4 tone;
        void main()
        {
            for (int i = 0; i < 3; i++)
            {
                gl_ClipDistance[i] = dot(vec4(position, 1.0), cuts[i]);
            }

            at = corner;
            tone = color;
            gl_Position = vec4(position, 1.0) * viewProjection;
        }
        """;

    /// <summary>
    /// With isDot at 1 the picture is ignored. The dot is solid up to 0.55 of its radius and gone
    /// at 1, so the quad's corners don't show.
    /// </summary>
    public const string Fragment = """
        #version 330
        in vec2 at;
        in vec4 tone;
        uniform sampler2D picture;
        uniform float isDot;
        uniform vec3 light;
        out vec4 result;
        void main()
        {
            float away = length(at * 2.0 - 1.0);
            vec4 look = mix(texture(picture, at), vec4(1.0, 1.0, 1.0, smoothstep(1.0, 0.55, away)), isDot);
            result = look * tone * vec4(light, 1.0);
        }
        """;
}
