namespace Kobura.Engine;

/// <summary>The program text that brings a finished picture to the window, with its colours changed.</summary>
internal static class FilterShader
{
    public const string Vertex = """
        #version 330
        out vec2 at;
        void main()
        {
            vec2 corner = vec2((gl_VertexID & 1) * 4 - 1, (gl_VertexID & 2) * 2 - 1);
            at = corner * 0.5 + 0.5;
            gl_Position = vec4(corner, 0.0, 1.0);
        }
        """;

    public const string Fragment = """
        in vec2 at;
        uniform sampler2D picture;
        uniform vec3 tint;
        uniform vec4 tone;
        out vec4 result;
        void main()
        {
        #ifndef FILTERED
            result = texture(picture, at);
        #else
            vec3 color = texture(picture, at).rgb;
            color = mix(vec3(dot(color, vec3(0.3, 0.59, 0.11))), color, tone.x);
            color = ((color - 0.5) * tone.y + 0.5) * tone.z * tint;
            vec2 away = at - 0.5;
            color *= 1.0 - tone.w * smoothstep(0.1, 0.6, dot(away, away) * 1.3);
            result = vec4(color, 1.0);
        #endif
        }
        """;
}
