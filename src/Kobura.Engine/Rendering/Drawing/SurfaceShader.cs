namespace Kobura.Engine;

/// <summary>The program text for all surfaces. A line "#define NAME" for each trait goes before it.</summary>
internal static class SurfaceShader
{
    public const int MostBones = 64;

    public const string Version = "#version 330\n";

    public const string Vertex = """
        layout(location = 0) in vec3 position;
        layout(location = 1) in vec4 normal;
        layout(location = 2) in vec2 texCoord;
        layout(location = 3) in vec4 color;
        uniform mat4 viewProjection;
        uniform vec4 textureArea;
        out vec3 place;
        out vec3 facing;
        out vec4 tone;
        out vec2 at;

        #ifdef SKINNED
        layout(location = 4) in vec4 boneIndices;
        layout(location = 5) in vec4 boneWeights;
        uniform vec4 bones[192];
        void toWorld(out vec3 p, out vec3 n)
        {
            ivec4 b = ivec4(boneIndices) * 3;
            vec4 w = boneWeights / (boneWeights.x + boneWeights.y + boneWeights.z + boneWeights.w);
            vec4 x = bones[b.x] * w.x + bones[b.y] * w.y + bones[b.z] * w.z + bones[b.w] * w.w;
            vec4 y = bones[b.x + 1] * w.x + bones[b.y + 1] * w.y + bones[b.z + 1] * w.z + bones[b.w + 1] * w.w;
            vec4 z = bones[b.x + 2] * w.x + bones[b.y + 2] * w.y + bones[b.z + 2] * w.z + bones[b.w + 2] * w.w;
            vec4 from = vec4(position, 1.0);
            p = vec3(dot(x, from), dot(y, from), dot(z, from));
            n = vec3(dot(x.xyz, normal.xyz), dot(y.xyz, normal.xyz), dot(z.xyz, normal.xyz));
        }
        #else
        layout(location = 6) in vec4 worldX;
        layout(location = 7) in vec4 worldY;
        layout(location = 8) in vec4 worldZ;
        void toWorld(out vec3 p, out vec3 n)
        {
            vec4 from = vec4(position, 1.0);
            p = vec3(dot(worldX, from), dot(worldY, from), dot(worldZ, from));
            // Divided by the squared size, so that normals stay upright on unevenly scaled things.
            vec3 size = worldX.xyz * worldX.xyz + worldY.xyz * worldY.xyz + worldZ.xyz * worldZ.xyz;
            vec3 m = normal.xyz / size;
            n = vec3(dot(worldX.xyz, m), dot(worldY.xyz, m), dot(worldZ.xyz, m));
        }
        #endif

        void main()
        {
            toWorld(place, facing);
            facing = normalize(facing);
            tone = color;
            at = texCoord * textureArea.xy + textureArea.zw;
            gl_Position = vec4(place, 1.0) * viewProjection;
        }
        """;

    public const string Fragment = """
        in vec3 place;
        in vec3 facing;
        in vec4 tone;
        in vec2 at;
        uniform vec3 eye;
        uniform vec3 toSun;
        uniform vec3 sunColor;
        uniform vec3 shadeColor;
        uniform vec3 fogColor;
        uniform vec2 fogRange;
        uniform vec4 tint;
        uniform vec3 glow;
        uniform float gloss;
        uniform float cutoff;
        uniform float time;
        uniform float side;
        uniform sampler2D picture;
        out vec4 result;

        void main()
        {
            vec4 base = vec4(tone.rgb, 1.0) * tint;
        #ifdef TEXTURED
            base *= texture(picture, at);
            if (base.a < cutoff)
            {
                discard;
            }
        #endif
        #ifdef UNLIT
            vec3 color = base.rgb;
        #else
            vec3 n = facing * (gl_FrontFacing ? side : -side);
            float sun = dot(n, toSun) - (1.0 - tone.a) * 0.7;
            float lit = smoothstep(0.0, 0.06, sun);
            vec3 shade = base.rgb * mix(vec3(1.0), base.rgb, 0.35) * shadeColor * (0.72 + 0.28 * tone.a);
            vec3 color = mix(shade, base.rgb * sunColor, lit);
            color += glow;
        #endif
            float haze = clamp((distance(place, eye) - fogRange.x) * fogRange.y, 0.0, 1.0);
            result = vec4(mix(color, fogColor, haze), base.a);
        }
        """;
}
