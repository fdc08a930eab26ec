/*
 * Shader code for SkyPainter, which prepends the version and one of BOX, STARS or DAY to the
 * fragment part. The vertex part gives each pixel a ray into the world, and the fragment part
 * turns the ray into a color.
 */
namespace Kobura.Engine;

internal static class SkyShader
{
    /// <summary>
    /// Vertex numbers 0, 1 and 2 become the corners (-1, -1), (3, -1) and (-1, 3), a triangle that
    /// covers the whole screen. The depth of 1 puts the sky at the far end.
    /// </summary>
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

    /// <summary>
    /// The box picture holds six squares in a row: +X, -X, +Y, -Y, +Z, -Z. The largest part of the
    /// ray chooses the square: (0, 0, 1) reads square 4 at (4.5 / 6, 0.5). The clamp keeps
    /// filtering out of the neighbouring square, and level 0 avoids seams where coordinates jump.
    /// In the computed sky, cover shifts the threshold for clouds: at 0 only cloud.r above 0.91
    /// shows, at 1 everything is dense. Clouds fade into the horizon and hide sun and stars,
    /// because they are mixed in last.
    /// </summary>
    public const string Fragment = """
        in vec3 ray;
        out vec4 result;
        #ifdef BOX
        uniform sampler2D box;
        void main()
        {
            vec3 a = abs(ray);
            float number;
            vec2 at;
            if (a.x >= a.y && a.x >= a.z)
            {
                number = ray.x > 0.0 ? 0.0 : 1.0;
                at = vec2(ray.x > 0.0 ? -ray.z : ray.z, -ray.y) / a.x;
            }
            else if (a.y >= a.z)
            {
                number = ray.y > 0.0 ? 2.0 : 3.0;
                at = vec2(ray.x, ray.y > 0.0 ? ray.z : -ray.z) / a.y;
            }
            else
            {
                number = ray.z > 0.0 ? 4.0 : 5.0;
                at = vec2(ray.z > 0.0 ? ray.x : -ray.x, -ray.y) / a.z;
            }

            at = clamp(at * 0.5 + 0.5, 0.002, 0.998);
            result = vec4(textureLod(box, vec2((at.x + number) / 6.0, at.y), 0.0).rgb, 1.0);
        }
        #else
        uniform vec3 top;
        uniform vec3 horizon;
        uniform vec3 ground;
        uniform vec3 toSun;
        uniform vec3 sunColor;
        uniform float cover;
        uniform float time;
        uniform float night;
        uniform sampler2D clouds;

        void main()
        {
            vec3 way = normalize(ray);
            float height = way.y;
            vec3 color = height > 0.0
                ? mix(horizon, top, 1.0 - exp(-height * 3.5))
                : mix(horizon, ground, smoothstep(0.0, 0.12, -height));
            float above = smoothstep(0.0, 0.05, height);

            float near = dot(way, toSun);
            float disc = smoothstep(0.9985, 0.9988, near);
            color += sunColor * above * (disc * 0.8 + pow(max(near, 0.0), 60.0) * 0.16);
        #ifdef STARS
            vec3 grid = way * 90.0;
            vec3 cell = floor(grid);
            float chance = fract(sin(dot(cell, vec3(12.99, 78.23, 37.72))) * 43758.55);
            float star = smoothstep(0.4, 0.1, length(fract(grid) - 0.5)) * step(0.985, chance);
            color += star * above * smoothstep(0.55, 1.0, night) * (0.5 + 0.5 * fract(chance * 777.0)) * (1.0 - disc);
        #endif
            // The picture covers half of the horizon, so it shows twice.
            float around = atan(way.x, way.z) / 3.14159 + time * 0.0004;
            vec2 cloud = textureLod(clouds, vec2(around, clamp(1.0 - height / 0.75, 0.003, 0.997)), 0.0).rg;
            float dense = smoothstep(-0.04, 0.04, cloud.r - 0.95 + cover) * step(0.01, height);
            vec3 shade = mix(mix(top, horizon, 0.72), sunColor, 0.12 - 0.1 * night);
            vec3 bright = mix(mix(sunColor, vec3(1.0), 0.5), horizon, 0.1 + max(0.7 * night, 1.8 * cover - 1.0));
            vec3 white = mix(shade, bright, smoothstep(0.36, 0.44, cloud.g) * 0.55 + smoothstep(0.62, 0.68, cloud.g) * 0.45);
            color = mix(color, mix(white, horizon, 0.75 * exp(-height * 9.0)), dense);
            result = vec4(color, 1.0);
        }
        #endif
        """;
}
