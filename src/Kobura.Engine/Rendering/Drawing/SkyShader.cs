namespace Kobura.Engine;

/// <summary>The program text of the painted sky, drawn behind everything.</summary>
internal static class SkyShader
{
    public const string Vertex = """
        #version 330
        uniform vec3 right;
        uniform vec3 up;
        uniform vec3 forward;
        out vec3 ray;
        void main()
        {
            vec2 corner = vec2((gl_VertexID & 1) * 4 - 1, (gl_VertexID & 2) * 2 - 1);
            ray = forward + right * corner.x + up * corner.y;
            gl_Position = vec4(corner, 1.0, 1.0);
        }
        """;

    public const string Fragment = """
        #version 330
        in vec3 ray;
        uniform vec3 top;
        uniform vec3 horizon;
        uniform vec3 ground;
        out vec4 result;
        void main()
        {
            float height = normalize(ray).y;
            vec3 color = height > 0.0
                ? mix(horizon, top, 1.0 - exp(-height * 3.5))
                : mix(horizon, ground, smoothstep(0.0, 0.12, -height));
            result = vec4(color, 1.0);
        }
        """;
}
