# Model files with one mesh of one part: what other scripts change in them afterwards.
import json, struct
import numpy

TYPES = {5121: "u1", 5123: "<u2", 5125: "<u4", 5126: "<f4"}
PARTS = {"SCALAR": 1, "VEC2": 2, "VEC3": 3, "VEC4": 4}


def read(path):
    with open(path, "rb") as file:
        content = file.read()
    length, = struct.unpack_from("<I", content, 12)
    return json.loads(content[20:20 + length]), content[28 + length:]


def array(head, data, number):
    about = head["accessors"][number]
    view = head["bufferViews"][about["bufferView"]]
    parts = PARTS[about["type"]]
    start = view.get("byteOffset", 0) + about.get("byteOffset", 0)
    values = numpy.frombuffer(data, TYPES[about["componentType"]], about["count"] * parts, start)
    return values.reshape(-1, parts) if parts > 1 else values


def write(path, head, mesh, arrays, indices):
    data = b""
    for number, values in [(mesh["attributes"][name], values) for name, values in arrays.items()] + [(mesh["indices"], indices)]:
        about = head["accessors"][number]
        content = values.astype(TYPES[about["componentType"]]).tobytes()
        head["bufferViews"][about["bufferView"]].update(byteOffset=len(data), byteLength=len(content))
        about["count"] = len(values)
        if "min" in about:
            about["min"], about["max"] = values.min(axis=0).tolist(), values.max(axis=0).tolist()
        data += content + bytes(-len(content) % 4)
    head["buffers"][0]["byteLength"] = len(data)
    text = json.dumps(head, separators=(",", ":")).encode()
    text += b" " * (-len(text) % 4)
    with open(path, "wb") as file:
        file.write(struct.pack("<4sIIII", b"glTF", 2, 28 + len(text) + len(data), len(text), 0x4E4F534A) + text)
        file.write(struct.pack("<II", len(data), 0x004E4942) + data)
