namespace Kobura.Engine;

/// <summary>The one shader of the interface. All shapes are distances to an edge, so they are smooth at any size.</summary>
internal static class CanvasShader
{
    public const string Vertex = """
        #version 330
        layout(location = 0) in vec4 place;
        layout(location = 1) in vec4 box;
        layout(location = 2) in vec3 shape;
        layout(location = 3) in vec4 tint;
        uniform vec2 screen;
        out vec2 uv;
        out vec2 local;
        flat out vec2 halfSize;
        flat out vec3 kind;
        out vec4 color;
        void main()
        {
            uv = place.zw;
            local = box.xy;
            halfSize = box.zw;
            kind = shape;
            color = tint;
            gl_Position = vec4(place.x / screen.x * 2.0 - 1.0, 1.0 - place.y / screen.y * 2.0, 0.0, 1.0);
        }
        """;

    public const string Fragment = """
        #version 330
        in vec2 uv;
        in vec2 local;
        flat in vec2 halfSize;
        flat in vec3 kind;
        in vec4 color;
        uniform sampler2D texture0;
        uniform sampler2D picture;
        out vec4 result;

        // The mean colour of the part of the picture that this pixel of the screen covers. With a single point, a large picture that is shown
        // small could look different from what moderators have seen. This is a loop, because software drawing runs both branches of an "if"
        // for each pixel, but ends a loop early.
        vec4 seen()
        {
            vec2 across = dFdx(uv), down = dFdy(uv), points = (abs(across) + abs(down)) * vec2(textureSize(picture, 0));
            int side = max(points.x, points.y) < 1.1 ? 1 : 3, all = side * side;
            vec4 sum = vec4(0.0);
            for (int i = 0; i < all; i++)
            {
                sum += texture(picture, uv + (across * float(i % side - side / 2) + down * float(i / side - side / 2)) / float(side));
            }

            return sum / float(all);
        }

        void main()
        {
            if (kind.z > 2.5 && kind.z < 3.5)
            {
                vec2 pixel = uv / vec2(textureSize(texture0, 0));
                float inside = (texture(texture0, pixel).r * 255.0 - 128.0) / 127.0 * kind.x;
                result = vec4(color.rgb, color.a * clamp(inside + kind.y + 0.5, 0.0, 1.0));
                return;
            }

            vec2 q = abs(local) - halfSize + kind.x;
            float edge = min(max(q.x, q.y), 0.0) + length(max(q, 0.0)) - kind.x;
            float cover = clamp(0.5 - edge, 0.0, 1.0);
            if (kind.z < 0.5)
            {
                result = vec4(color.rgb, color.a * cover);
            }
            else if (kind.z < 1.5)
            {
                result = vec4(color.rgb, color.a * cover * clamp(edge + kind.y + 0.5, 0.0, 1.0));
            }
            else if (kind.z < 2.5)
            {
                float fade = clamp(0.5 - edge / (2.0 * kind.y), 0.0, 1.0);
                result = vec4(color.rgb, color.a * fade * fade * (3.0 - 2.0 * fade));
            }
            else
            {
                vec4 texel = seen() * color;
                result = vec4(texel.rgb, texel.a * cover);
            }
        }
        """;
}
