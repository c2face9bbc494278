// The steps from a drawn scene to its picture, one keyword each.
name Engine/LastPass

varying vec2 v_Uv;

#vertex
void main()
{
    v_Uv = a_Uv;
    gl_Position = vec4(a_Position, 1.0);
}

#fragment
uniform sampler2D _MainTex, _Glow;
uniform vec2 _Texel;
uniform float _Strength;

const float GLOWS_FROM = 0.82;

float brightest(vec3 c)
{
    return max(c.r, max(c.g, c.b));
}

vec3 corners()
{
    return texture(_MainTex, v_Uv - _Texel).rgb + texture(_MainTex, v_Uv + _Texel * vec2(1.0, -1.0)).rgb
         + texture(_MainTex, v_Uv + _Texel).rgb + texture(_MainTex, v_Uv + _Texel * vec2(-1.0, 1.0)).rgb;
}

// Filtering costs a software renderer time, and is only needed where the scene was drawn at another size.
vec4 source()
{
#ifdef STRETCH
    return texture(_MainTex, v_Uv);
#else
    return texelFetch(_MainTex, ivec2(gl_FragCoord.xy), 0);
#endif
}

void main()
{
#if defined(BRIGHT)
    vec3 c = corners() * 0.25;
    o_Color = vec4(c * smoothstep(GLOWS_FROM, 1.0, brightest(c)), 1.0);
#elif defined(SPREAD)
    o_Color = vec4((texture(_MainTex, v_Uv).rgb * 4.0 + corners()) * 0.125 * _Strength, 1.0);
#elif defined(FINISH)
    vec4 scene = source();
    vec3 c = scene.rgb + texture(_Glow, v_Uv).rgb * _Strength;
    float top = brightest(c);
    float soft = top < 0.8 ? top : 1.0 - 0.04 / (top - 0.6); // a shoulder instead of a hard stop
    c = mix(c * (soft / max(top, 0.001)), vec3(soft), clamp((top - 1.0) * 0.45, 0.0, 1.0)); // very bright turns white
    vec2 p = v_Uv * 2.0 - 1.0;
    c *= 1.0 - 0.16 * dot(p, p) * dot(p, p);
    float grain = fract(dot(gl_FragCoord.xy, vec2(0.7548777, 0.5698403))) - 0.5; // hides the steps of dark gradients
    o_Color = vec4(c + grain / 255.0, scene.a);
#else
    o_Color = source();
#endif
}
