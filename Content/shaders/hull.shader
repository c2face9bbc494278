// Ships: warm key light, cold shadows, a rim, and two fires. Vertices carry the paint, gloss and glow, and in alpha their occlusion.
name Scene/Hull
property _Detail hull_detail
property _Intensity 1
property _Flash 0 0 0 0
property _Jolt 0
property _Haze 0 0 0 0
property _Lamps 1
property _GlobalCubeMap space/studio
property _GlobalLightDir 0.22 0.6 -0.72 0
property _GlobalDirectionalColor 2 1.78 1.5 1
property _GlobalSpecularColor 2 1.78 1.5 1
property _GlobalAmbientColor 0.07 0.12 0.22 1
property _GlobalRimDir -0.8 0.3 0.6 0
property _GlobalRimColor 0.35 0.75 1.2 1

varying vec3 v_Position;
centroid varying vec3 v_Normal; // on a thin bevel the pixel's centre may lie far outside the triangle
varying vec2 v_Uv;
centroid varying vec2 v_Finish; // gloss; glow, or below 0 hazard stripes, a pair for each whole number
centroid varying vec4 v_Color;

#vertex
uniform float _Jolt; // how far a hit throws the hull back

void main()
{
    vec4 world = e_World * vec4(a_Position - vec3(0.0, 0.0, _Jolt), 1.0);
    v_Position = world.xyz;
    v_Normal = mat3(e_World) * a_Normal;
    v_Uv = a_Uv;
    v_Finish = a_Uv2;
    v_Color = a_Color;
    gl_Position = e_ViewProjection * world;
}

#fragment
uniform sampler2D _Detail;
uniform samplerCube _GlobalCubeMap;
uniform vec3 _GlobalLightDir, _GlobalDirectionalColor, _GlobalSpecularColor, _GlobalAmbientColor, _GlobalRimDir, _GlobalRimColor;
uniform vec4 e_Fire0, e_Fire1;
uniform vec3 e_FireColor0, e_FireColor1;
uniform vec4 _Flash; // the colour of a hit or a condition, and its amount
uniform vec4 _Haze; // what lies between the eye and far scenery, and how much of it
uniform float _Lamps; // 0 puts them out
uniform float _Intensity;

const vec3 FROM_BELOW = vec3(0.7, 0.25, 0.36);

#ifdef FIRES
vec3 fire(vec4 place, vec3 color, vec3 normal)
{
    vec3 to = place.xyz - v_Position;
    float far = length(to) + 0.001;
    float near = max(1.0 - far / (place.w + 0.001), 0.0);
    return color * (near * near * max(dot(normal, to) / far + 0.2, 0.0));
}
#endif

// The texture runs another way on every plate; how the pixel's neighbours differ tells which.
vec3 lean(vec3 normal, vec2 slope)
{
    vec3 acrossY = cross(dFdy(v_Position), normal), acrossX = cross(normal, dFdx(v_Position));
    vec2 uvX = dFdx(v_Uv), uvY = dFdy(v_Uv);
    vec3 along = acrossY * uvX.x + acrossX * uvY.x, across = acrossY * uvX.y + acrossX * uvY.y;
    float size = inversesqrt(max(max(dot(along, along), dot(across, across)), 1e-20));
    return normalize(normal + (along * slope.x + across * slope.y) * size);
}

void main()
{
    vec3 detail = texture(_Detail, v_Uv).rgb;
    vec3 normal = lean(v_Normal, detail.gb * 2.0 - 256.0 / 255.0);
    vec3 toEye = normalize(e_Camera - v_Position);
    vec3 toKey = normalize(_GlobalLightDir);
    vec3 plain = v_Color.rgb * v_Color.rgb; // painted in screen colours, lit in linear light
    float stripe = clamp((abs(fract(v_Finish.y) - 0.5) - 0.25) / max(fwidth(v_Finish.y), 0.02) + 0.5, 0.0, 1.0);
    vec3 paint = plain * detail.r * 2.0 * (v_Finish.y < 0.0 ? 1.0 - 0.93 * stripe : 1.0);
    float open = v_Color.a, clean = smoothstep(0.4, 0.75, open);
    paint *= 0.65 + 0.35 * clean;
    float worn = smoothstep(0.72, 0.85, detail.r);
    paint = mix(paint, vec3(0.22), worn);
    float gloss = clamp(v_Finish.x * detail.r * 2.0, 0.0, 1.0);
    float facing = max(dot(normal, toEye), 0.0);
    float edge = 1.0 - facing;
    edge *= edge * edge;

    float key = max(dot(normal, toKey) * 0.92 + 0.08, 0.0) * clean;
    vec3 ambient = _GlobalAmbientColor * mix(FROM_BELOW, vec3(1.0), normal.y * 0.5 + 0.5);
    vec3 color = paint * (ambient * open * open + _GlobalDirectionalColor * key);

    float power = exp2(3.0 + 6.0 * gloss);
    color += _GlobalSpecularColor * (pow(max(dot(normal, normalize(toKey + toEye)), 0.0), power) * (power + 8.0) / 90.0 * gloss * key);
#ifndef CUBEMAP_OFF
    vec3 mirror = texture(_GlobalCubeMap, reflect(-toEye, normal)).rgb;
    color += mirror * mirror * ((0.06 + 0.9 * gloss * gloss + 0.5 * edge * gloss) * open);
#endif
    color += _GlobalRimColor * (edge * max(dot(normal, normalize(_GlobalRimDir)) + 0.25, 0.0) * open);
#ifdef FIRES
    color += (paint + 0.04) * (fire(e_Fire0, e_FireColor0, normal) + fire(e_Fire1, e_FireColor1, normal)) * open;
#endif
    color = mix(color, _Flash.rgb, _Flash.a * (0.25 + 0.75 * edge));

    // Bright paint stays below the glow's threshold, only lamps pass it: most where they face the eye, while the rim of a ball of light
    // keeps a deep colour. A flat one shines aslant too.
    color /= 0.62 + 0.78 * max(color.r, max(color.g, color.b));
    float lamp = max(v_Finish.y, 0.0) * _Lamps;
    vec3 light = plain * mix(0.3 + plain * 0.6, vec3(2.2), facing * facing) * (detail.r * detail.r * 4.0);

    // A dimmed hull is as dark as its number says: the player has to see at a glance which ships he may not aim at.
    vec3 seen = sqrt((color * (1.0 - lamp) + light * lamp) * max(_Intensity, 1.0)) * min(_Intensity, 1.0);
    o_Color = vec4(mix(seen, _Haze.rgb, _Haze.a * (1.0 - 0.8 * lamp)), 1.0);
}
