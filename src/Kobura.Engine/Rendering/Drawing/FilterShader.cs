/*
 * GLSL sources for drawing one picture into another, which FilterPainter compiles and feeds with
 * uniforms. The same vertex shader serves all the fragment shaders: it passes on the place in the
 * picture as "at", from 0 to 1 across the target. Fragment alone has no version line, because
 * FilterPainter puts that line, and for coloured pictures also FILTERED, in front of it.
 */
namespace Kobura.Engine;

internal static class FilterShader
{
    /// <summary>
    /// Makes one triangle from the vertex number alone, so no vertex data is needed. Numbers 0, 1
    /// and 2 give the corners (-1, -1), (3, -1) and (-1, 3), which enclose the whole square from -1
    /// to 1.
    /// </summary>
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

    /// <summary>
    /// Saturation 0 gives grey and 1 keeps the colour; contrast stretches around 0.5. In a corner,
    /// dot(away, away) * 1.3 is 0.65, beyond 0.6, so the full darkness applies there, and none in
    /// the middle.
    /// </summary>
    public const string Fragment = """
        in vec2 at;
        uniform sampler2D picture;
        uniform vec3 tint;
        // Saturation, contrast, brightness, and darkness of the corners.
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

    /// <summary>
    /// Takes 8 x 8 samples. The offsets run from -0.4375 to 0.4375 of the spot in steps of 1/8, so
    /// they lie evenly around the pixel's own place.
    /// </summary>
    public const string Shrink = """
        #version 330
        in vec2 at;
        uniform sampler2D picture;
        uniform vec2 spot;
        out vec4 result;
        void main()
        {
            vec3 sum = vec3(0.0);
            for (int i = 0; i < 64; i++)
            {
                sum += textureLod(picture, at + (vec2(i & 7, i >> 3) / 8.0 - 0.4375) * spot, 0.0).rgb;
            }
            result = vec4(sum / 64.0, 1.0);
        }
        """;

    /// <summary>
    /// The share becomes the alpha value, so it only has an effect while blending is on.
    /// </summary>
    public const string Mix = """
        #version 330
        in vec2 at;
        uniform sampler2D picture;
        uniform float share;
        out vec4 result;
        void main() { result = vec4(textureLod(picture, at, 0.0).rgb, share); }
        """;

    /// <summary>Blends pixels along edges, so that an enlarged picture shows no steps.</summary>
    public const string Smooth = """
        #version 330
        in vec2 at;
        uniform sampler2D picture;
        uniform vec2 pixel;
        out vec4 result;
        const vec3 Light = vec3(0.3, 0.59, 0.11);
        vec3 Beside(vec2 away) { return textureLod(picture, at + away * pixel, 0.0).rgb; }
        float LightAt(ivec2 place) { return dot(texelFetch(picture, place, 0).rgb, Light); }
        void main()
        {
            // Software drawing reads a single pixel much faster than the mean of four. Pixels at the border take their inner neighbour's colour.
            ivec2 place = clamp(ivec2(gl_FragCoord.xy), ivec2(1), textureSize(picture, 0) - 2);
            vec3 middle = texelFetch(picture, place, 0).rgb;
            vec4 corners = vec4(LightAt(place + ivec2(-1, 1)), LightAt(place + 1), LightAt(place - 1), LightAt(place + ivec2(1, -1)));
            float own = dot(middle, Light);
            float darkest = min(own, min(min(corners.x, corners.y), min(corners.z, corners.w)));
            float brightest = max(own, max(max(corners.x, corners.y), max(corners.z, corners.w)));
            result = vec4(middle, 1.0);
            if (brightest - darkest > 0.06)
            {
                vec2 along = vec2(corners.z + corners.w - corners.x - corners.y, corners.x + corners.z - corners.y - corners.w);
                along = clamp(along / (min(abs(along.x), abs(along.y)) + 0.03), -6.0, 6.0);
                vec3 near = 0.5 * (Beside(along / -6.0) + Beside(along / 6.0));
                vec3 far = 0.5 * near + 0.25 * (Beside(along * -0.5) + Beside(along * 0.5));
                float light = dot(far, Light);
                result.rgb = light < darkest || light > brightest ? near : far;
            }
        }
        """;
}
