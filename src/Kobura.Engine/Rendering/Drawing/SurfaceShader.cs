namespace Kobura.Engine;

/// <summary>GLSL code that needs a line "#define NAME" for each trait before it.</summary>
internal static class SurfaceShader
{
    public const int MostBones = 64;

    public const string Version = "#version 330\n";

    public const string Vertex = """
        #if defined(LEAVES) && !defined(LAMPS)
        #define EVEN
        #endif

        layout(location = 0) in vec3 position;
        layout(location = 1) in vec4 normal;
        layout(location = 2) in vec2 texCoord;
        layout(location = 3) in vec4 color;
        uniform mat4 viewProjection;

        #ifdef SKINNED
        layout(location = 4) in vec4 boneIndices;
        layout(location = 5) in vec4 boneWeights;
        uniform vec4 bones[192];
        void toWorld(out vec3 p, out vec3 n)
        {
            ivec4 b = ivec4(boneIndices) * 3;
        #ifdef ROUGH
            // The first two bones are the strongest.
            float w = boneWeights.x / (boneWeights.x + boneWeights.y);
            vec4 x = mix(bones[b.y], bones[b.x], w);
            vec4 y = mix(bones[b.y + 1], bones[b.x + 1], w);
            vec4 z = mix(bones[b.y + 2], bones[b.x + 2], w);
        #else
            vec4 w = boneWeights / (boneWeights.x + boneWeights.y + boneWeights.z + boneWeights.w);
            vec4 x = bones[b.x] * w.x + bones[b.y] * w.y + bones[b.z] * w.z + bones[b.w] * w.w;
            vec4 y = bones[b.x + 1] * w.x + bones[b.y + 1] * w.y + bones[b.z + 1] * w.z + bones[b.w + 1] * w.w;
            vec4 z = bones[b.x + 2] * w.x + bones[b.y + 2] * w.y + bones[b.z + 2] * w.z + bones[b.w + 2] * w.w;
        #endif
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
            // Divided by the squared size, so that normals stay correct on unevenly scaled things.
            vec3 size = worldX.xyz * worldX.xyz + worldY.xyz * worldY.xyz + worldZ.xyz * worldZ.xyz;
            vec3 m = normal.xyz / size;
            n = vec3(dot(worldX.xyz, m), dot(worldY.xyz, m), dot(worldZ.xyz, m));
        }
        #endif

        #ifdef DEPTH
        void main()
        {
            vec3 p;
            vec3 n;
            toWorld(p, n);
            gl_Position = vec4(p, 1.0) * viewProjection;
        }
        #else
        uniform vec3 eye;
        uniform vec4 cuts[3];
        uniform vec4 ground;
        out float gl_ClipDistance[3];
        out vec3 place;

        void show()
        {
            for (int i = 0; i < 3; i++)
            {
        #ifdef SKINNED
                // A person who leans on a wall that is cut away stays whole.
                gl_ClipDistance[i] = 1.0;
        #else
                // Corners below the ground plane are never cut. Their clip distance is almost 0, so that the cut through a wall runs just above them.
                float before = dot(vec4(place, 1.0), cuts[i]);
                gl_ClipDistance[i] = dot(vec4(place, 1.0), ground) < 0.0 ? max(before, 0.00001) : before;
        #endif
            }

            gl_Position = vec4(place, 1.0) * viewProjection;
        }

        #ifdef HULL
        uniform float outline;
        layout(location = 9) in vec4 rim;
        void main()
        {
            vec3 n;
            toWorld(place, n);
        #ifndef SKINNED
            // Things with hard edges have separate directions for the outline. With normals it would break at the edges.
            n = dot(rim.xyz, rim.xyz) > 0.0 ? vec3(dot(worldX.xyz, rim.xyz), dot(worldY.xyz, rim.xyz), dot(worldZ.xyz, rim.xyz)) : n;
        #endif
            // The outline grows with the distance, so that it looks equally thin. Beyond 3 m it grows less, or distant crowds would turn black.
            float far = distance(place, eye) / 3.0;
            place += normalize(n) * outline * min(far, pow(far, 0.7));
        #ifdef SKINNED
            // From 6 m on, the outline moves up to 5 cm away from the viewer. This hides the lines of locks of hair and folds, which stand out by less.
            place += normalize(place - eye) * clamp((far - 2.0) * 0.012, 0.0, 0.05);
        #endif
            show();
        }
        #else
        uniform vec4 textureArea;
        uniform vec4 sunX;
        uniform vec4 sunY;
        uniform vec4 sunZ;
        uniform float skin;
        out vec3 facing;
        out vec4 tone;
        out vec2 at;
        out vec3 sunPlace;
        #ifdef HAIR
        out vec3 crown;
        #endif

        #ifdef LEAVES
        uniform float time;

        /// Turns a card of leaves to the viewer. Each card is tilted differently, so that one picture looks like many.
        void spread()
        {
            float own = dot(place, vec3(2.3, 3.1, 1.7));
            vec3 back = normalize(eye - place);
            vec3 right = normalize(cross(vec3(0.0, 1.0, 0.001), back));
            vec3 up = cross(back, right);
            float turn = 0.9 * sin(own * 5.0) + 0.06 * sin(time * 1.6 + own);
            // Cards on the far side of a crown are hidden anyway, so their size becomes 0.
            float size = length(worldX.xyz) * step(-0.3, dot(facing, back));
            // Cards directly before the viewer shrink too, so that no crown fills the view.
            size *= smoothstep(0.35, 1.2, distance(eye, place));
            vec2 way = mat2(cos(turn), sin(turn), -sin(turn), cos(turn)) * texCoord * size;
            place += right * way.x + up * way.y;
            at = sign(texCoord) * vec2(0.5, -0.5) + 0.5;
        }
        #endif

        #ifdef EVEN
        uniform vec4 tint;
        uniform vec3 toSun;
        uniform vec3 sunColor;
        uniform vec3 shadeColor;
        uniform vec2 fogRange;
        out vec3 clear;
        out vec3 deep;
        out float haze;

        /// Lights a card like the surfaces in the fragment program, but at its corners instead of at each pixel, because many cards overlap.
        void shine()
        {
            float sun = dot(facing, toSun) - (1.0 - tone.a) * 0.5;
            float lit = 0.4 + 0.6 * smoothstep(0.0, 0.05, sun);
            vec3 shade = shadeColor * (0.7 + 0.3 * tone.a) * (0.93 + 0.07 * step(-0.35, sun)) * (1.0 - lit);
            vec3 own = tone.rgb * tint.rgb;
            haze = clamp((distance(place, eye) - fogRange.x) * fogRange.y, 0.0, 1.0);
            clear = own * (0.6 * shade + sunColor * (0.86 + 0.17 * clamp(sun, 0.0, 0.85)) * lit) * (1.0 - haze);
            deep = own * own * 0.4 * shade * (1.0 - haze);
        }
        #endif

        void main()
        {
            toWorld(place, facing);
            facing = normalize(facing);
            tone = color;
        #ifdef HAIR
            int head = int(boneIndices.x) * 3;
            crown = vec3(bones[head].y, bones[head + 1].y, bones[head + 2].y);
        #endif
        #if defined(LEAVES)
            spread();
        #ifdef EVEN
            shine();
        #endif
        #elif defined(ABOVE)
            at = place.xz * textureArea.xy + textureArea.zw;
        #else
            at = texCoord * textureArea.xy + textureArea.zw;
        #endif
        #ifdef SHADOWED
            vec4 from = vec4(place + facing * skin, 1.0);
            sunPlace = vec3(dot(sunX, from), dot(sunY, from), dot(sunZ, from));
        #endif
            show();
        }
        #endif
        #endif
        """;

    public const string Fragment = """
        #if defined(LEAVES) && !defined(LAMPS)
        #define EVEN
        #endif

        #ifdef DEPTH
        void main()
        {
        }
        #else
        in vec3 place;
        uniform vec3 eye;
        uniform vec3 fogColor;
        uniform vec2 fogRange;
        out vec4 result;
        vec3 hazy(vec3 color)
        {
            return mix(color, fogColor, clamp((distance(place, eye) - fogRange.x) * fogRange.y, 0.0, 1.0));
        }

        #ifdef HULL
        uniform vec3 outlineColor;
        void main()
        {
            result = vec4(hazy(outlineColor), 1.0);
        }
        #elif defined(EVEN)
        in vec2 at;
        in vec3 clear;
        in vec3 deep;
        in float haze;
        uniform vec4 tint;
        uniform float cutoff;
        uniform sampler2D picture;
        void main()
        {
            vec4 leaf = texture(picture, at) * vec4(1.0, 1.0, 1.0, tint.a);
            if (leaf.a < cutoff)
            {
                discard;
            }

            result = vec4(leaf.rgb * (clear + deep * leaf.rgb) + fogColor * haze, leaf.a);
        }
        #else
        in vec3 facing;
        in vec4 tone;
        in vec2 at;
        in vec3 sunPlace;
        uniform vec3 toSun;
        uniform vec3 sunColor;
        uniform vec3 shadeColor;
        uniform vec3 shadeTint;
        uniform vec4 tint;
        uniform vec3 glow;
        uniform float gloss;
        uniform float wet;
        uniform float cutoff;
        uniform float time;
        uniform float side;
        uniform sampler2D picture;

        #ifdef SHADOWED
        uniform sampler2DShadow stillShadows;
        uniform sampler2DShadow movingShadows;
        uniform vec3 movingSize;
        uniform vec3 movingShift;
        uniform float shadowPixels;
        uniform float shadowing;
        uniform vec4 sunZ;
        uniform vec3 clearOfShadow;

        float soft(sampler2DShadow map, vec3 p)
        {
        #ifdef SOFT
            float d = 1.1 / shadowPixels;
            float sum = textureLod(map, p + vec3(-d, -d * 0.4, 0.0), 0.0) + textureLod(map, p + vec3(d * 0.4, -d, 0.0), 0.0)
                + textureLod(map, p + vec3(d, d * 0.4, 0.0), 0.0) + textureLod(map, p + vec3(-d * 0.4, d, 0.0), 0.0);
            return smoothstep(0.15, 0.85, sum * 0.25);
        #else
            return textureLod(map, p, 0.0);
        #endif
        }

        /// Part of the sunlight that reaches the surface. The code has no branches, because software drawing would run both sides anyway.
        float sunlight()
        {
            vec3 p = sunPlace;
            vec3 q = (p + vec3(0.0, 0.0, dot(sunZ.xyz, clearOfShadow))) * movingSize + movingShift;
            vec2 edge = abs(p.xy - 0.5);
            float still = max(soft(stillShadows, p), clamp(max(edge.x, edge.y) * 20.0 - 8.8, 0.0, 1.0));
            edge = abs(q.xy - 0.5);
            return still * max(soft(movingShadows, q), clamp(max(edge.x, edge.y) * 40.0 - 18.6, 0.0, 1.0));
        }
        #endif

        #ifdef LAMPS
        uniform sampler2D lamps;
        uniform vec3 lampCorner;

        /// The light of all lamps at a place. The texture holds 8 floors of 2 m one below the other, each with 64 by 64 cells of 1.5 m.
        vec3 lamplight(vec3 p)
        {
            vec3 cell = (p - lampCorner) / vec3(96.0, 2.0, 96.0);
            float level = clamp(cell.y - 0.5, 0.0, 6.999);
            float low = floor(level);
            vec2 at = vec2(cell.x, (clamp(cell.z, 0.0079, 0.9921) + low) / 8.0);
            vec3 light = mix(textureLod(lamps, at, 0.0).rgb, textureLod(lamps, at + vec2(0.0, 0.125), 0.0).rgb, level - low);
            vec2 edge = abs(cell.xz - 0.5);
            return light * 2.0 * clamp(9.8 - 20.0 * max(edge.x, edge.y), 0.0, 1.0);
        }
        #endif

        #ifdef HAIR
        in vec3 crown;
        uniform vec3 sheenMiddle;
        uniform vec3 sheenSwing;
        uniform vec3 sheenPhase;
        uniform float sheenTurns;

        vec3 mirrored(vec3 n, vec3 toEye)
        {
            float at = 0.5 - 0.35 * n.y + 0.25 * dot(n, normalize(cross(vec3(0.0, 1.0, 0.0), toEye)));
            return sheenMiddle + sheenSwing * cos(6.28318 * (sheenTurns * at + sheenPhase));
        }

        /// Strength of the ring of light on hair. The ring rises a little towards the viewer, and each strand shifts its edges.
        float ring(vec3 n, vec3 toEye, float strand)
        {
            vec3 up = normalize(crown);
            vec3 ahead = normalize(toEye - up * dot(toEye, up) + 0.001);
            float high = dot(n, normalize(up - ahead * 0.25)) + strand * 0.06;
            float wide = smoothstep(0.1, 0.8, dot(n, ahead));
            return smoothstep(0.0, 0.02, 0.1 * wide - abs(high - 0.51));
        }
        #endif

        #ifdef WATER
        vec3 water(vec3 base)
        {
            vec2 p = place.xz;
            float a = sin(p.x * 1.3 + p.y * 0.7 + time * 0.9) + sin(p.x * -0.6 + p.y * 1.7 - time * 0.7);
            float b = sin(p.x * 2.9 - p.y * 1.1 + time * 1.3 + a * 0.8) + sin(p.y * 3.7 + p.x * 0.9 - time * 1.1 + a * 0.6);
            float crest = smoothstep(1.25, 1.45, b) * (1.0 - smoothstep(25.0, 70.0, distance(place, eye)));
            return mix(base * (0.94 + 0.05 * step(0.2, a)), vec3(1.0), crest * 0.55);
        }
        #endif

        void main()
        {
            vec4 base = vec4(tone.rgb, 1.0) * tint;
        #ifdef FILM
            base.a *= tone.a;
        #endif
        #if defined(HAIR) && defined(TEXTURED)
            vec4 strand = texture(picture, at);
            base.rgb *= strand.rgb;
            vec3 outwards = normalize(facing);
            vec3 toEye = normalize(eye - place);
            float rim = smoothstep(0.62, 0.78, 1.0 - dot(outwards, toEye)) * smoothstep(0.0, 0.4, outwards.y);
            float glint = max(ring(outwards, toEye, strand.a - 0.5), rim * 0.5);
            base.rgb += (base.rgb * 0.35 + 0.07) * glint;
            // Without a sheen its middle colour is black.
            float sheen = step(0.01, sheenMiddle.r + sheenMiddle.g + sheenMiddle.b);
            base.rgb = mix(base.rgb, mirrored(outwards, toEye), sheen * (0.24 + 0.5 * glint));
        #elif defined(TEXTURED)
            base *= texture(picture, at);
        #ifdef CUT
            if (base.a < cutoff)
            {
                discard;
            }
        #endif
        #endif
        #ifdef UNLIT
            vec3 color = base.rgb;
        #else
        #ifdef WATER
            base.rgb = water(base.rgb);
        #endif
            vec3 n = facing * (gl_FrontFacing ? side : -side);
        #ifdef SKINNED
            // People and animals keep two tones even in the shadow, or they would look flat there.
            n = normalize(n);
            float sun = dot(n, toSun) + n.y * 0.3 - (1.0 - tone.a) * 0.5;
            float form = smoothstep(0.0, 0.05, sun);
            float lit = form;
        #else
            float sun = dot(n, toSun) - (1.0 - tone.a) * 0.5;
            float lit = smoothstep(0.0, 0.05, sun);
        #endif
        #ifdef SHADOWED
            lit *= mix(1.0, sunlight(), shadowing);
        #endif
        #ifdef LEAVES
            lit = 0.4 + 0.6 * lit;
        #endif
        #ifdef SKINNED
            // The shade takes on the surface's hue but little of its darkness, or dark skin and dark cloth would look muddy.
            float most = max(max(base.r, base.g), max(base.b, 0.02));
            vec3 shade = mix(vec3(1.0), base.rgb / most, 0.32) * shadeColor * (0.74 + 0.26 * tone.a) * (0.84 + 0.16 * most)
                * mix(shadeTint, vec3(1.07, 1.07, 1.01), form);
            // At night people stay visible, and their skin doesn't look blue.
            shade = max(shade, vec3(0.30, 0.32, 0.44));
            shade.b = min(shade.b, shade.r * 1.9);
            vec3 bright = mix(sunColor, vec3(1.0), 0.3);
            bright.b = min(bright.b, bright.r * 1.25);
        #else
            vec3 shade = mix(vec3(1.0), base.rgb, 0.4) * shadeColor * (0.7 + 0.3 * tone.a) * (0.93 + 0.07 * step(-0.35, sun));
            // The sides of a box must differ a little, or its edges can't be seen.
            vec3 bright = sunColor * (0.86 + 0.17 * clamp(sun, 0.0, 0.85));
        #endif
            vec3 light = mix(shade, bright, lit);
        #ifdef LAMPS
            // Lamps brighten a surface only up to their own colour, or pale walls beside them would lose their edges.
            vec3 lamp = lamplight(place + n * 0.3) * (0.75 + 0.15 * n.y);
            float power = max(max(lamp.r, max(lamp.g, lamp.b)), 0.001);
            light += min(1.5 * power / (1.0 + power), 1.0) * max(lamp * 0.98 / power - light, 0.0);
        #endif
        #if defined(GLOSSY) && !defined(SKINNED)
            // Snow (wetness below 0) lies on surfaces that face up, thinner in some places.
            float drift = 0.8 + 0.2 * sin(place.x * 0.9 + 1.7 * sin(place.z * 0.6)) * sin(place.z * 1.1 + 1.3 * sin(place.x * 0.5));
            base.rgb = mix(base.rgb, vec3(0.95, 0.97, 1.0), max(-wet, 0.0) * drift * smoothstep(0.55, 0.85, n.y));
        #endif
            vec3 color = base.rgb * light;
        #ifdef GLOSSY
            vec3 halfway = normalize(toSun + normalize(eye - place));
            float spot = dot(normalize(n), halfway);
            color += sunColor * lit * smoothstep(0.0, 0.01, spot - 1.0 + gloss * 0.03) * 0.35 * step(0.001, gloss);
        #ifndef SKINNED
            // Wet ground mirrors the sky, more at a flat angle, and most in puddles.
            vec2 p = place.xz + 0.35 * sin(place.zx * 2.3) + 0.15 * sin(place.zx * 5.1 + 1.0);
            float deep = sin(p.x * 1.1 + 1.9 * sin(p.y * 0.5)) * sin(p.y * 1.3 + 1.6 * sin(p.x * 0.6));
            float low = 1.0 - abs(dot(normalize(n), normalize(eye - place)));
            float mirrors = 0.06 + 0.45 * low * low + (0.1 + 0.32 * low) * smoothstep(0.62, 0.68, deep);
            color = mix(color, fogColor, max(wet, 0.0) * mirrors * smoothstep(0.8, 0.95, n.y));
        #endif
        #endif
            color = color * (1.0 - 0.7 * max(glow.r, max(glow.g, glow.b))) + glow;
        #endif
            result = vec4(hazy(color), base.a);
        }
        #endif
        #endif
        """;
}
