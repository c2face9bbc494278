// What lies below a star map: sheets of cloud at three depths, which slide against each other as the camera travels. Draw it on a cube.
name Scene/Depths
queue 1000
cull none
depth none
property _Mist space/mist
property _Deep 0.010 0.018 0.045 1
property _First 0.03 0.16 0.28 1
property _Second 0.32 0.10 0.16 1
property _Heart 0.55 0.26 0.08 1
property _HeartAt 0 0 300 0

varying vec3 v_Direction;

#vertex
void main()
{
    v_Direction = a_Position;
    gl_Position = (e_ViewProjection * vec4(mat3(e_World) * a_Position, 0.0)).xyww * vec4(1.0, 1.0, 0.999, 1.0);
}

#fragment
uniform sampler2D _Mist;
uniform vec4 _Deep, _First, _Second, _Heart;
uniform vec4 _HeartAt; // x and z of the brightest place, and its reach

vec2 sheet(float depth)
{
    return e_Camera.xz + v_Direction.xz * ((e_Camera.y + depth) / max(-v_Direction.y, 0.05));
}

void main()
{
    // Each sheet is seen larger than it is painted, so the filter between levels would only cost time.
    vec2 far = sheet(620.0), middle = sheet(330.0), near = sheet(150.0);
    vec3 broad = textureLod(_Mist, far / 1900.0, 0.0).rgb;
    vec3 cloud = textureLod(_Mist, middle.yx / 1050.0 + 0.37, 0.0).rgb;
    vec3 wisp = textureLod(_Mist, near / 620.0 + 0.11, 0.0).rgb;

    vec2 toHeart = (far - _HeartAt.xy) / max(_HeartAt.z, 1.0);
    float heart = exp(-dot(toHeart, toHeart));
    float fibres = cloud.g * 0.7 + wisp.g * 0.5;
    vec3 color = _Deep.rgb
        + _First.rgb * (broad.r * (0.45 + 0.7 * fibres))
        + _Second.rgb * (cloud.r * cloud.r * (0.35 + 0.9 * fibres))
        + _Heart.rgb * (heart * (0.25 + 0.6 * cloud.r + 0.7 * broad.g));
    color *= 1.0 - 0.62 * cloud.b * (1.0 - 0.5 * heart);
    color += (_First.rgb * 0.5 + _Heart.rgb * heart * 0.4) * (wisp.r * wisp.r * wisp.g * 0.7);

    // Half a step of noise, or dark gradients would show bands.
    float grain = fract(52.9829189 * fract(dot(gl_FragCoord.xy, vec2(0.06711056, 0.00583715)))) - 0.5;
    o_Color = vec4(color + grain / 255.0, 1.0);
}
