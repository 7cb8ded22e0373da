namespace Korvane.Engine.Host;

/// <summary>The shaders of the 3D world. Faces are flat, so the light is worked out at their corners.</summary>
internal static class SceneShaders
{
    /// <summary>
    /// Options: SKINNED takes the place from the bones; SHADOW flattens everything on the ground; GLINT lets a light sway as water
    /// does; WATER tells where it is looked at.
    /// </summary>
    public const string Vertex = """
        layout(location = 0) in vec3 place;
        layout(location = 1) in vec3 normal;
        layout(location = 2) in vec4 ink;
        layout(location = 3) in vec4 bones;
        uniform mat4 toClip;
        uniform vec3 toSun;
        uniform float ground; // its height
        #ifdef SKINNED
        uniform vec4 moved[120]; // three rows for each bone
        #else
        uniform mat4 toWorld, turn;
        uniform vec3 clearing; // its place on the ground and its radius
        #endif
        #ifndef SHADOW
        uniform vec3 sun, ambientUp, ambientSide, ambientDown, rim, eye;
        uniform vec4 lantern; // its colour, and one over how far it reaches
        uniform float wrap;
        // Three tints, the colour of all, the cover, then glow, lift, how much of the rim shows and whether it yields; a rim of its own; a figure's eyes, or the snow on a thing.
        uniform vec4 look[8];
        out vec4 color;
        #endif
        #ifdef GLINT
        uniform float time;
        #endif
        #ifdef WATER
        out vec3 way;
        #endif

        void main()
        {
            int tint = int(bones.w * 255.0 + 0.5);
        #ifdef SKINNED
            ivec4 b = ivec4(bones * 255.0 + 0.5);
            vec4 x = moved[b.x * 3], y = moved[b.x * 3 + 1], z = moved[b.x * 3 + 2];
            if (b.z > 0)
            {
                x = mix(x, moved[b.y * 3], bones.z);
                y = mix(y, moved[b.y * 3 + 1], bones.z);
                z = mix(z, moved[b.y * 3 + 2], bones.z);
            }
            vec4 p = vec4(place, 1);
        #ifndef SHADOW
            // They slide before their sockets, which aren't flat.
            if (tint == 3)
                p.xyz += vec3(look[7].xy, abs(look[7].x) * 0.4);
        #endif
            vec3 world = vec3(dot(x, p), dot(y, p), dot(z, p));
        #else
            vec3 world = (toWorld * vec4(place, 1)).xyz;
        #ifdef SHADOW
            bool yields = clearing.z > 0.0;
        #else
            bool yields = look[5].w * clearing.z > 0.0;
        #endif
            if (yields)
                world.y = mix(ground, world.y, clamp(distance(world.xz, clearing.xy) * 2.0 / clearing.z - 1.0, 0.02, 1.0));
        #endif

        #ifdef WATER
            way = world - eye;
        #endif
        #if defined(GLINT)
            world.x += sin(time * 1.9 + world.y * 0.8 + world.z) * 0.22;
            gl_Position = toClip * vec4(world, 1);
        #elif defined(SHADOW)
            world.xz -= toSun.xz / toSun.y * max(world.y - ground, 0.0);
            gl_Position = toClip * vec4(world.x, ground, world.z, 1);
        #else
        #ifdef SKINNED
            vec3 n = normalize(vec3(dot(x.xyz, normal), dot(y.xyz, normal), dot(z.xyz, normal)));
        #else
            vec3 n = normalize(mat3(turn) * normal);
        #endif
            vec3 own = ink.rgb * look[3].rgb;
            if (tint > 0)
                own *= look[tint - 1].rgb;
        #ifndef SKINNED
            // Not on what glows.
            own = mix(own, vec3(0.74, 0.78, 0.82), look[7].w * ink.a * clamp(n.y * 3.0 - 0.9, 0.0, 1.0));
        #endif
            vec3 light = mix(ambientSide, n.y > 0.0 ? ambientUp : ambientDown, abs(n.y)) + sun * max((dot(n, toSun) + wrap) / (1.0 + wrap), 0.0);
        #ifndef GROUND
            vec3 toEye = eye - world;
            float far = length(toEye), face = dot(n, toEye) / far, reach = max(1.0 - far * lantern.w, 0.0);
            light += lantern.rgb * (reach * reach * max(face * 0.7 + 0.3, 0.0));
        #endif
            own *= mix(light, vec3(1), max(1.0 - ink.a, look[5].x));
        #ifndef GROUND
            // Eyes outshine the air before them.
            if (tint == 3)
                own *= (1.0 + min(far, 40.0) * 0.04) * (1.0 - look[7].z);
            float edge = clamp((1.0 - abs(face)) * 2.0 - 0.7, 0.0, 1.0);
            own += rim * (look[5].z * edge * clamp(dot(n, toSun) * 1.4 + 0.8, 0.0, 1.0) * ink.a) + look[6].rgb * look[3].rgb * edge;
        #endif
            color = vec4(mix(own, look[4].rgb, look[4].a), look[3].a);
            gl_Position = toClip * vec4(world, 1);
            gl_Position.z -= look[5].y * gl_Position.w;
        #endif
        }
        """;

    private const string Air = """
        // Start, one over the length, most; the colour of the air.
        uniform vec3 fog;
        uniform vec3 air;
        uniform vec4 near; // what the colours near the eye are multiplied by, and one over how far that reaches
        float haze() { return clamp((1.0 / gl_FragCoord.w - fog.x) * fog.y, 0.0, 1.0) * fog.z; }

        """;

    /// <summary>
    /// Options: GROUND takes the shadows that were drawn before, and WATER the lights that stand on its shores, too: they fill the
    /// lower half of the mask.
    /// </summary>
    public const string Fragment = Air + """
        in vec4 color;
        out vec4 pixel;
        #ifdef GROUND
        uniform sampler2D shadows;
        uniform vec2 toMask;
        uniform vec3 shadow;
        #endif
        #ifdef WATER
        in vec3 way;
        uniform vec3 horizon, disc, glint, toDisc;
        uniform float time, mirror, discSize;
        #endif

        void main()
        {
            float k = haze();
            vec3 c = color.rgb;
        #ifdef GROUND
            c *= mix(near.rgb, vec3(1), clamp(near.w / gl_FragCoord.w, 0.0, 1.0));
        #endif
        #ifdef GROUND
            float mask = texture(shadows, gl_FragCoord.xy * toMask).r;
        #endif
        #ifdef WATER
            vec3 d = normalize(way);
            float up = -d.y, calm = clamp(1.0 - up * 1.9, 0.0, 1.0);
            c = mix(c, horizon, mirror * calm * calm);
            // Bars below the sun, wider and farther apart towards the eye, each with a sway of its own.
            float row = log(up + 0.02) * 26.0, n = floor(row), chance = fract(sin(n * 12.9898) * 43758.5453);
            float aside = (d.x * toDisc.z - d.z * toDisc.x) / length(d.xz) - sin(time * 0.7 + n * 2.3) * discSize * 0.22;
            float bar = step(abs(aside), discSize * (0.3 + 0.75 * chance)) * step(row - n, 0.5) * step(0.0, dot(d.xz, toDisc.xz));
            c = mix(c, disc, 0.62 * bar * calm * step(0.001, mirror));
            // The edge of a shadow passes through the same values, but fast.
            c = mix(c, glint, clamp(1.0 - abs(mask - 0.5) * 5.0, 0.0, 1.0) * step(fwidth(mask), 0.3));
        #endif
            c = mix(c, air, k);
        #ifdef GROUND
            c *= 1.0 - (1.0 - shadow) * clamp(mask * 2.0 - 1.0, 0.0, 1.0) * (1.0 - k);
        #endif
            pixel = vec4(c, color.a);
        }
        """;

    public const string ShadowFragment = """
        out vec4 pixel;
        void main() { pixel = vec4(1); }
        """;

    public const string GlintFragment = """
        out vec4 pixel;
        void main() { pixel = vec4(0.5); }
        """;

    public const string SkyVertex = """
        uniform vec3 ahead, right, up;
        out vec3 way;
        void main()
        {
            vec2 q = vec2((gl_VertexID & 1) * 4 - 1, (gl_VertexID & 2) * 2 - 1);
            way = ahead + q.x * right + q.y * up;
            gl_Position = vec4(q, 1, 1);
        }
        """;

    public const string SkyFragment = """
        in vec3 way;
        out vec4 pixel;
        uniform vec3 top, upper, lower, horizon, air, disc;
        uniform vec3 heights; // sine of the sky's height, then the places of the inner colours
        uniform vec3 toDisc, discRight, discUp;
        uniform float discSize;

        void main()
        {
            vec3 d = normalize(way);
            float t = clamp(1.0 - d.y / heights.x, 0.0, 1.0);
            vec3 c = t < heights.y ? mix(top, upper, t / heights.y)
                : t < heights.z ? mix(upper, lower, (t - heights.y) / (heights.z - heights.y))
                : mix(lower, horizon, (t - heights.z) / (1.0 - heights.z));
            c = mix(c, air, max(t - 0.8, 0.0) * 5.0);
            if (dot(d, toDisc) > 0.0)
            {
                vec2 p = vec2(dot(d, discRight), dot(d, discUp)) / discSize;
                float r = length(p), blur = fwidth(r);
                // Two lines cut the sun, as if it stood in water.
                float y = (1.0 - p.y) / 2.0;
                float cut = max(step(0.62, y) * step(y, 0.66), step(0.76, y) * step(y, 0.82));
                c = mix(c, disc, 0.07 * step(r, 2.1));
                c = mix(c, disc, 0.1 * step(r, 1.5));
                c = mix(c, disc, clamp((1.0 - r) / blur + 0.5, 0.0, 1.0) * (1.0 - cut));
            }
            pixel = vec4(c, 1);
        }
        """;

    public const string CardVertex = """
        layout(location = 0) in vec3 place;
        layout(location = 1) in vec2 corner;
        layout(location = 2) in vec4 ink;
        uniform mat4 toClip;
        out vec2 q;
        out vec4 color;
        void main()
        {
            q = corner;
            color = ink;
            gl_Position = toClip * vec4(place, 1);
        }
        """;

    /// <summary>Option PICTURE; without it the card shows a disc.</summary>
    public const string CardFragment = Air + """
        in vec2 q;
        in vec4 color;
        out vec4 pixel;
        #ifdef PICTURE
        uniform sampler2D picture;
        #endif

        void main()
        {
            vec4 c = color;
        #ifdef PICTURE
            c *= texture(picture, q);
        #else
            float r = length(q * 2.0 - 1.0);
            c.a *= clamp((1.0 - r) / fwidth(r), 0.0, 1.0);
        #endif
            pixel = vec4(mix(c.rgb, air, haze()), c.a);
        }
        """;

    public const string CopyVertex = """
        out vec2 q;
        void main()
        {
            q = vec2((gl_VertexID & 1) * 2, gl_VertexID & 2);
            gl_Position = vec4(q * 2.0 - 1.0, 0, 1);
        }
        """;

    public const string CopyFragment = """
        in vec2 q;
        out vec4 pixel;
        uniform sampler2D picture;
        uniform float greyness;
        void main()
        {
            pixel = texture(picture, q);
            pixel.rgb = mix(pixel.rgb, vec3(dot(pixel.rgb, vec3(0.3, 0.59, 0.11))), greyness);
        }
        """;
}
