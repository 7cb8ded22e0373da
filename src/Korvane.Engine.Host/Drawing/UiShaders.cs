namespace Korvane.Engine.Host;

/// <summary>
/// The shaders of canvases. Each kind of element has its own, because software drawing pays for every question that a
/// shader asks.
/// </summary>
internal static class UiShaders
{
    /// <summary>
    /// Option SPECIAL: the element is turned, greyed or shows only a part of its round, so more is asked of each pixel.
    /// </summary>
    public const string Vertex = """
        layout(location = 0) in vec4 i0; // origin, axis x
        layout(location = 1) in vec4 i1; // axis y, size
        layout(location = 2) in vec4 i2; // radii
        layout(location = 3) in vec4 i3; // source
        layout(location = 4) in vec4 i4; // clip
        layout(location = 5) in vec4 i5; // border, softness, margin, sharpness: all in units but the last
        layout(location = 6) in vec4 ink0;
        layout(location = 7) in vec4 ink1;
        layout(location = 8) in vec4 ink2;
        layout(location = 9) in vec4 extra; // sweep in two bytes, grey
        uniform vec2 pixels;
        out vec2 p;
        out vec2 q;
        out vec4 fill;
        flat out vec2 half_;
        flat out vec4 radii, line, clip;
        flat out vec3 edge; // border and softness in units, pixels for each unit
        flat out vec2 special; // sweep, grey

        void main()
        {
            vec2 k = vec2(gl_VertexID == 1 || gl_VertexID == 2 || gl_VertexID == 4, gl_VertexID == 2 || gl_VertexID == 4 || gl_VertexID == 5);
            vec2 size = i1.zw;
            vec2 at = k * (size + 2.0 * i5.z) - i5.z;
            vec2 pixel = i0.xy + i0.zw * at.x + i1.xy * at.y;
        #ifndef SPECIAL
            pixel = clamp(pixel, i4.xy, i4.zw);
            at = (pixel - i0.xy) / vec2(i0.z, i1.y);
        #endif
            vec2 share = at / max(size, vec2(1e-6));
            p = at - size / 2.0;
            q = vec2(mix(i3.x, i3.z, share.x), mix(i3.w, i3.y, share.y));
            fill = mix(ink1, ink0, clamp(share.y, 0.0, 1.0));
            half_ = size / 2.0;
            radii = i2;
            line = ink2;
            clip = i4;
            edge = vec3(i5.xy, i5.w);
            special = vec2((extra.x * 256.0 + extra.y) / 257.0, extra.z);
            gl_Position = vec4(pixel / pixels * 2.0 - 1.0, 0, 1);
        }
        """;

    /// <summary>
    /// Options: BOX has square corners and no border; SOFT fades over its edge; PICTURE shows one, with BOX or without;
    /// GLYPH reads a distance field.
    /// </summary>
    public const string Fragment = """
        in vec2 p;
        in vec2 q;
        in vec4 fill;
        flat in vec2 half_;
        flat in vec4 radii, line, clip;
        flat in vec3 edge;
        flat in vec2 special;
        out vec4 pixel;
        uniform sampler2D picture;

        float outside()
        {
            // A round top may reach below the middle of a low shape.
            vec2 ends = p.x > 0.0 ? radii.yz : radii.xw;
            bool top = p.y > clamp(0.0, ends.y - half_.y, half_.y - ends.x);
            float r = top ? ends.x : ends.y;
            vec2 d = vec2(abs(p.x), top ? p.y : -p.y) - half_ + r;
            return max(min(max(d.x, d.y), 0.0) + length(max(d, 0.0)) - r, abs(p.y) - half_.y);
        }

        void main()
        {
        #ifdef SPECIAL
            if (any(lessThan(gl_FragCoord.xy, clip.xy)) || any(greaterThan(gl_FragCoord.xy, clip.zw)))
                discard;
        #endif
            vec4 c = fill;
        #if defined(GLYPH)
            c.a *= clamp((texture(picture, q).a - 0.5) * edge.z + edge.x + 0.5, 0.0, 1.0);
        #elif defined(BOX)
            vec2 d = clamp((half_ - abs(p)) * edge.z + 0.5, 0.0, 1.0);
            c.a *= d.x * d.y;
        #ifdef PICTURE
            c *= texture(picture, q);
        #endif
        #elif defined(SOFT)
            c.a *= 1.0 - smoothstep(-edge.y, edge.y, outside());
        #else
            float d = outside() * edge.z;
        #ifdef PICTURE
            c *= texture(picture, q);
        #endif
            // The border covers the fill by its own opacity.
            float b = clamp(d + edge.x * edge.z + 0.5, 0.0, 1.0) * line.a;
            float a = b + c.a * (1.0 - b);
            c = vec4((line.rgb * b + c.rgb * c.a * (1.0 - b)) / max(a, 0.001), a * clamp(0.5 - d, 0.0, 1.0));
        #endif
        #ifdef SPECIAL
            c.rgb = mix(c.rgb, vec3(dot(c.rgb, vec3(0.3, 0.59, 0.11))), special.y);
            if (special.x > 0.0)
            {
                // Clockwise from the top, both ends a pixel soft.
                float turn = fract(atan(p.x, p.y) / 6.2832 + 1.0);
                float pixels = 6.2832 * length(p) / length(fwidth(p));
                c.a *= clamp((special.x - turn) * pixels + 0.5, 0.0, 1.0) * clamp(turn * pixels + 0.5, 0.0, 1.0);
            }
        #endif
            pixel = c;
        }
        """;
}
