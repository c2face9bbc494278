// A bubble on a sphere: a thin line round its ship, and a net only where it is hit. A point is the direction of a hit from its centre,
// in the world, and its strength, which falls from 1 to 0 while the ring runs.
name Scene/Shield
queue 3010
blend premultiplied
depth test
property _Color 0.2 0.75 1 1
property _Rim 0.35
property _Rise 1

varying vec3 v_Sphere;
varying vec3 v_ToEye;
varying vec3 v_Outward;

#vertex
void main()
{
    v_Sphere = a_Normal;
    v_Outward = mat3(e_World) * a_Position;
    v_ToEye = (inverse(e_World) * vec4(e_Camera, 1.0)).xyz - a_Position;
    gl_Position = e_ViewProjection * (e_World * vec4(a_Position, 1.0));
}

#fragment
uniform vec4 _Color, _Point1, _Point2, _Point3;
uniform float _Rim;  // how bright the quiet bubble is
uniform float _Rise; // from 0 to 1 a band of net runs over the bubble, from bow to stern

// 1 on the walls, 0 in the middle of a cell.
float honeycomb(vec2 p)
{
    const vec2 SIZE = vec2(1.0, 1.7320508);
    vec2 a = mod(p, SIZE) - SIZE * 0.5;
    vec2 b = mod(p - SIZE * 0.5, SIZE) - SIZE * 0.5;
    vec2 q = abs(dot(a, a) < dot(b, b) ? a : b);
    return smoothstep(0.38, 0.5, max(dot(q, vec2(0.5, 0.8660254)), q.x));
}

// Drawn flat as seen from a direction, the cells have no poles and no seams.
float cellsFrom(vec3 direction, vec3 normal)
{
    vec3 side = normalize(cross(direction, vec3(0.12, 0.98, 0.17)));
    return honeycomb(vec2(dot(normal, side), dot(normal, cross(direction, side))) * 9.0 / (1.2 + dot(normal, direction)) * 1.5);
}

// Coloured and white light.
vec2 ripple(vec4 hit, vec3 normal)
{
    if (hit.w <= 0.0)
        return vec2(0.0);

    vec3 direction = normalize(hit.xyz);
    float angle = acos(clamp(dot(normal, direction), -1.0, 1.0));
    float front = (1.0 - hit.w) * 1.25;
    float off = (angle - front) / 0.07;
    float ring = exp(-off * off);
    float behind = (1.0 - smoothstep(front - 0.25, front + 0.1, angle)) * exp(-angle * 1.9);
    float net = behind * (0.15 + 1.9 * cellsFrom(direction, normal));
    float spark = exp(-angle * angle * 30.0);
    return hit.w * vec2(net + hit.w * ring * 0.8, hit.w * (ring * 0.25 + spark * 0.7));
}

void main()
{
    vec3 normal = normalize(v_Sphere);
    vec3 toEye = normalize(v_ToEye);
    float edge = 1.0 - min(abs(dot(normal, toEye)), 1.0);
    vec3 outward = normalize(v_Outward);
    vec2 light = ripple(_Point1, outward) + ripple(_Point2, outward) + ripple(_Point3, outward);
    light.x += _Rim * pow(edge, 7.0) * (1.1 + 0.9 * outward.y);
    if (_Rise < 1.0)
    {
        float behind = 1.2 - _Rise * 2.6 - normal.z;
        light.x += (1.0 - _Rise) * exp(-behind * behind * 9.0) * (0.04 + 0.55 * cellsFrom(toEye, normal));
    }

    o_Color = vec4((_Color.rgb * light.x + (_Color.rgb * 0.4 + 0.6) * light.y) * _Color.a, 0.0);
}
