// The way between two missions, on a plane that is one unit long and scaled to its length: warm and flowing, or thin, cold and dashed.
name Scene/Wake
queue 2650
blend premultiplied
cull none
depth test
property _Mist space/mist
property _Color 1 0.55 0.14 1
property _Flow 1
property _Spark -1

varying vec2 v_Place; // across from -1 to 1, and along in world units
varying float v_Length;

#vertex
void main()
{
    v_Length = length(e_World[2].xyz);
    v_Place = vec2(a_Position.x * 2.0, (a_Position.z + 0.5) * v_Length);
    gl_Position = e_ViewProjection * (e_World * vec4(a_Position, 1.0));
}

#fragment
uniform sampler2D _Mist;
uniform vec4 _Color;
uniform float _Flow, _Spark;

float bell(float x)
{
    return exp(-x * x);
}

void main()
{
    float across = v_Place.x, along = v_Place.y;
    float ends = smoothstep(0.0, 9.0, along) * smoothstep(0.0, 9.0, v_Length - along);

    // The wake is sewn of three threads that wind round each other, and drifts with the flow.
    float light = 0.0;
    for (int i = 0; i < 3; i++)
    {
        float phase = float(i) * 2.1;
        float course = 0.3 * sin(along * 0.11 + e_Time * 0.5 + phase) + 0.12 * sin(along * 0.31 - e_Time * 0.8 + phase * 2.0);
        light += bell((across - course) * 9.0) * (0.55 + 0.45 * sin(along * 0.22 + e_Time * 2.4 + phase));
    }
    vec3 mist = textureLod(_Mist, vec2(across * 0.05 + 0.2, along / 90.0 + e_Time * 0.06), 0.0).rgb;
    float wake = light * 0.8 + exp(-across * across * 5.0) * (0.16 + 0.5 * mist.g);
    float embers = pow(max(0.5 + 0.5 * sin(along * 0.9 + e_Time * 5.0 + 4.0 * sin(along * 0.17)), 0.0), 24.0);
    wake += embers * bell(across * 5.0 - 1.4 * sin(along * 0.23 + 1.0)) * 1.3;

    float dashes = smoothstep(0.42, 0.46, abs(fract(along / 5.0 - e_Time * 0.12) - 0.5) + 0.14) * bell(across * 14.0);
    float spark = bell((along / v_Length - _Spark) * v_Length * 0.3) * exp(-across * across * 16.0);
    float glow = mix(dashes * 0.8, wake, _Flow) * ends * (1.0 - smoothstep(0.7, 1.0, abs(across))) + spark * smoothstep(0.0, 5.0, along) * 3.0;
    o_Color = vec4(_Color.rgb * glow * (1.0 + 0.3 * glow), 0.0) * _Color.a;
}
